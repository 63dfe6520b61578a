# Decorations: the further away, the more they take the colour of the water.
color _ShadowColor = #4C8ABA

# 0 near, 1 all water.
number _ShadowAlpha = 0

vec4 paint()
{
    vec4 c = plain();
    // Mixing yellow or red with blue gives grey. So the water's light is added where a colour is dark (a screen blend),
    // less so for warm colours, and only whites lose some red.
    float warmth = clamp(1.3 * (c.r - c.b), 0.0, 0.7), low = min(c.r, min(c.g, c.b));
    vec3 water = _ShadowColor.rgb * vec3(0.55, 1.0, 1.2);
    vec3 hazy = c.rgb + (c.a - c.rgb) * water * _ShadowAlpha * (1.0 - warmth);
    return vec4(hazy - low * _ShadowAlpha * vec3(0.3, 0.1, 0.0), c.a);
}
