# A line around a whole rig, or a picture.
color _OutlineColor = #FFFFFF
margin _OutlineWidth = 9

vec4 under()
{
    float line = 0.0;
    for (int i = 0; i < 16; i++)
    {
        float angle = float(i) * 0.3926991;
        vec2 reach = vec2(cos(angle), sin(angle)) * unit * (_OutlineWidth - 1.0);
        line = max(line, max(opacityAt(uv + reach), opacityAt(uv + reach * 0.5)));
    }
    float opacity = smoothstep(0.3, 0.8, line) * _OutlineColor.a * tint.a;
    return vec4(_OutlineColor.rgb * opacity, opacity);
}

vec4 paint()
{
    return plain();
}
