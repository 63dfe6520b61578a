# Fish and decorations: the further away, the more they take the colour of the water.
color _ShadowColor = #4C8ABA

# 0 near, 1 all water.
number _ShadowAlpha = 0

vec4 paint()
{
    vec4 c = plain();
    // Light and dark stay apart, or bright fish would turn grey.
    float light = dot(c.rgb, vec3(0.3, 0.55, 0.15));
    return vec4(mix(c.rgb, _ShadowColor.rgb * (0.75 * c.a + 0.85 * light), _ShadowAlpha), c.a);
}
