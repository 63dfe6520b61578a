# Rigs as they are.

vec4 paint()
{
    return plain();
}
