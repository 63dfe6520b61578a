# Decorations: they take the colour of the water with the distance, and stand in the light and the sand of their aquarium.
color _ShadowColor = #4C8ABA

# 0 near, 1 all water.
number _ShadowAlpha = 0

# The light all around, multiplied.
color _Tint = #FFFFFF

# The lamp on the edges that face it, and the way to it in canvas units of the picture, y downwards.
color _Lamp = #FFFFFF00
number _LampX = 0
number _LampY = 0

# What covers the foot.
color _Ground = #FFFFFF00

vec4 paint()
{
    vec4 c = plain();
    // Mixing yellow or red with blue gives grey. So the water's light is added where a colour is dark (a screen blend),
    // less so for warm colours, and only whites lose some red.
    float warmth = clamp(1.3 * (c.r - c.b), 0.0, 0.7), low = min(c.r, min(c.g, c.b));
    vec3 water = _ShadowColor.rgb * vec3(0.55, 1.0, 1.2);
    vec3 color = c.rgb + (c.a - c.rgb) * water * _ShadowAlpha * (1.0 - warmth) - low * _ShadowAlpha * vec3(0.3, 0.1, 0.0);
    color *= _Tint.rgb;

    // An edge faces the lamp where the picture ends a little further on. The soft shadow and glow of a rig have no edges.
    float solid = smoothstep(0.6, 0.95, c.a);
    float open = 1.0 - texture(picture, uv + vec2(_LampX, _LampY) * unit, 1.0).a;
    color = mix(color, _Lamp.rgb * c.a, open * solid * _Lamp.a);

    // The ground is heaped a little around the foot. The rim of the picture is blue, the shadow below it is not.
    float heap = 0.94 + 0.05 * abs(fract(local.x * 1.7 + 0.2) - 0.5) - 0.04 * abs(fract(local.x * 3.9) - 0.5);
    float buried = clamp((local.y - heap) * 28.0 + 0.5, 0.0, 1.0) * (c.b > c.r ? 1.0 : solid);
    return vec4(mix(color, _Ground.rgb * c.a, buried * _Ground.a), c.a);
}
