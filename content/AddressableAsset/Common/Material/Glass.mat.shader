# Fogged glass that is wiped clean.

# White where it is fogged, red where it has been wiped.
texture _CutTex

# 0 there, 1 gone.
number _Fade = 0

vec4 paint()
{
    // Softened, since the wiped places come as single pixels.
    vec2 grain = 1.5 / vec2(textureSize(_CutTex, 0));
    float fog = 0.0;
    for (int y = -1; y <= 1; y++)
        for (int x = -1; x <= 1; x++)
            fog += texture(_CutTex, local + vec2(x, y) * grain).g;
    fog = smoothstep(0.15, 0.85, fog / 9.0);
    // Drops gather where the glass is still wet.
    float rim = fog * (1.0 - fog) * 4.0;
    vec4 c = plain();
    return vec4(mix(c.rgb, vec3(c.a), rim * 0.5), c.a) * fog * (1.0 - _Fade);
}
