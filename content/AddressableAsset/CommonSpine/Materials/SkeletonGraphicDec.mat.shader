# Fish and decorations: the further away, the more they take the colour of the water.
color _ShadowColor = #4C8ABA

# 0 near, 1 all water.
number _ShadowAlpha = 0

vec4 paint()
{
    vec4 c = plain();
    return vec4(mix(c.rgb, _ShadowColor.rgb * c.a, _ShadowAlpha), c.a);
}
