# Eats a picture away in specks, with a glowing edge.

# 0 whole, 1 gone.
number _Amount = 0

# Size of the specks in canvas units, at the picture's own size.
number _Grain = 7
color _Edge = #FFE08A

float chance(vec2 cell)
{
    return fract(sin(dot(cell, vec2(12.9898, 78.233))) * 43758.5453);
}

float cloud(vec2 at)
{
    vec2 cell = floor(at);
    vec2 part = at - cell;
    part = part * part * (3.0 - 2.0 * part);
    return mix(
        mix(chance(cell), chance(cell + vec2(1.0, 0.0)), part.x),
        mix(chance(cell + vec2(0.0, 1.0)), chance(cell + vec2(1.0, 1.0)), part.x), part.y);
}

vec4 paint()
{
    vec4 c = plain();
    vec2 at = uv / unit / _Grain;
    float stays = cloud(at) * 0.7 + cloud(at * 2.3) * 0.3 - _Amount * 1.15 + 0.075;
    float glow = _Amount > 0.0 ? smoothstep(0.12, 0.0, stays) * _Edge.a : 0.0;
    c.rgb = mix(c.rgb, _Edge.rgb * c.a, glow);
    return c * smoothstep(0.0, 0.03, stays);
}
