namespace Tarnmere.Engine.Drawing;

/// <summary>A compiled picture shader. Shared by all materials made from it.</summary>
/// <param name="handle">The backend's handle; 0 without a window and for a shader that failed to compile: such pictures are drawn plain.</param>
/// <param name="under">What is drawn below the whole graphic first, if anything.</param>
public sealed class Shader(ShaderSource source, uint handle = 0, Shader? under = null, bool isUnder = false)
{
    /// <summary>In the order of <see cref="Material"/>'s values.</summary>
    public IReadOnlyList<ShaderParameter> Parameters => source.Parameters;

    /// <summary>Whether it reads the position of a pixel within the whole graphic.</summary>
    public bool UsesArea { get; } = source.Body.Contains("local", StringComparison.Ordinal);

    /// <summary>Index of the parameter by which <see cref="Under"/> reaches beyond the pictures; -1 for none.</summary>
    public int Margin { get; } = source.Parameters.ToList().FindIndex(static p => p.Kind == ParameterKind.Margin);

    public uint Handle => handle;
    public Shader? Under => under;

    /// <summary>Whether this is what another shader draws below the whole graphic.</summary>
    public bool IsUnder => isUnder;
}
