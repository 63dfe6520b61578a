# Fish: the water's colour as on decorations, and a rim of light that sets them off from dark water and from the scenery.
color _ShadowColor = #4C8ABA

# 0 near, 1 all water.
number _ShadowAlpha = 0

color _RimColor = #F2FFFFE6

vec4 paint()
{
    vec4 c = plain();
    // Mixing yellow or red with blue gives grey. So the water's light is added where a colour is dark (a screen blend),
    // less so for warm colours, and only whites lose some red.
    float warmth = clamp(1.3 * (c.r - c.b), 0.0, 0.7), low = min(c.r, min(c.g, c.b));
    vec3 water = _ShadowColor.rgb * vec3(0.55, 1.0, 1.2);
    vec3 hazy = c.rgb + (c.a - c.rgb) * water * _ShadowAlpha * (1.0 - warmth);
    // A coarse mipmap is a blur for the price of one sample. A pass of its own makes a frame a fifth slower without a graphics card.
    float rim = smoothstep(0.02, 0.3, mipmap(3.0).a) * _RimColor.a * max(tint.a - c.a, 0.0);
    return vec4(hazy - low * _ShadowAlpha * vec3(0.3, 0.1, 0.0) + _RimColor.rgb * rim, c.a + rim);
}
