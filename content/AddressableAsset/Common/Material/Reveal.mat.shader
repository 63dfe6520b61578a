# Opens a round hole in a picture.

# Radius and middle in pixels of the window, the middle from its upper left corner.
number _Range = 0
number _CenterX = 0
number _CenterY = 0

vec4 paint()
{
    float away = distance(place, vec2(_CenterX, _CenterY));
    return plain() * smoothstep(_Range - 1.0, _Range + 1.0, away);
}
