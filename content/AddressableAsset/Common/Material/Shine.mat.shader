# A streak of light that runs over a picture from the left to the right.

# Where it is: 0 before the picture, 1 past it.
number _Place = 0

# Part of the picture's width that it covers.
number _Width = 0.35
color _Light = #FFFFFFB0

vec4 paint()
{
    vec4 c = plain();
    // Slanted, and with room for the whole streak on both sides.
    float across = local.x + local.y * 0.35;
    float middle = mix(-_Width, 1.35 + _Width, _Place);
    float light = smoothstep(_Width, 0.0, abs(across - middle)) * _Light.a;
    return vec4(c.rgb + (_Light.rgb * c.a - c.rgb) * light, c.a);
}
