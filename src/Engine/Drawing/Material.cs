namespace Tarnmere.Engine.Drawing;

/// <summary>A compiled picture shader. Shared by all materials made from it.</summary>
public sealed class Shader(string name, IReadOnlyList<string> parameters, uint handle)
{
    public string Name { get; } = name;

    /// <summary>Names of the parameters ("_Grey"), in the order of <see cref="Material"/>'s values.</summary>
    public IReadOnlyList<string> Parameters { get; } = parameters;

    /// <summary>The backend's own number; 0 without a window.</summary>
    public uint Handle { get; } = handle;
}

/// <summary>
/// A shader with values for its parameters. Pictures that share one material are drawn together;
/// whoever wants values of its own takes a <see cref="Copy"/>.
/// </summary>
public sealed class Material(Shader shader)
{
    readonly Vector4[] _values = new Vector4[shader.Parameters.Count];

    public Shader Shader { get; } = shader;
    public string Name { get; init; } = shader.Name;
    public ReadOnlySpan<Vector4> Values => _values;

    /// <summary>Grows with every change, so that a backend sends values only when they are new.</summary>
    public int Version { get; private set; }

    public Material Copy()
    {
        var copy = new Material(Shader) { Name = Name };
        _values.CopyTo(copy._values, 0);
        return copy;
    }

    public bool Has(string parameter) => IndexOf(parameter) >= 0;

    /// <summary>Sets a parameter. One that the shader does not have is ignored, as a picture may wear any material.</summary>
    public void Set(string parameter, Vector4 value)
    {
        var i = IndexOf(parameter);
        if (i < 0 || _values[i] == value) return;
        _values[i] = value;
        Version++;
    }

    public void Set(string parameter, float value) => Set(parameter, new Vector4(value, 0, 0, 0));
    public void Set(string parameter, Color value) => Set(parameter, new Vector4(value.R, value.G, value.B, value.A));

    public Vector4 Get(string parameter)
    {
        var i = IndexOf(parameter);
        return i < 0 ? default : _values[i];
    }

    int IndexOf(string parameter)
    {
        for (var i = 0; i < Shader.Parameters.Count; i++)
            if (Shader.Parameters[i] == parameter) return i;
        return -1;
    }
}
