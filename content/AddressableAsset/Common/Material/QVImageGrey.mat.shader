# Grey tones, for what is over or not to be had: 0 as it is, 1 all grey.
number _Grey = 0

vec4 paint()
{
    vec4 c = plain();
    // A little lighter and warmer than the colours were: grey paper, not ashes.
    vec3 grey = vec3(dot(c.rgb, vec3(0.30, 0.59, 0.11))) * vec3(0.95, 0.92, 0.87) + vec3(0.05) * c.a;
    return vec4(mix(c.rgb, min(grey, vec3(c.a)), _Grey), c.a);
}
