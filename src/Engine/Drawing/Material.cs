namespace Tarnmere.Engine.Drawing;

/// <summary>
/// A shader with values for its parameters. Pictures that share one material are drawn together;
/// for separate values take a <see cref="Copy"/>.
/// </summary>
public sealed class Material
{
    readonly State _state;

    public Material(Shader shader) : this(shader, new State(shader)) { }

    Material(Shader shader, State state)
    {
        (Shader, _state) = (shader, state);
        if (shader.Under != null) Under = new Material(shader.Under, state);
    }

    public Shader Shader { get; }

    /// <summary>What is drawn below the whole graphic first, with the same values; null for most.</summary>
    public Material? Under { get; }

    /// <summary>One for each parameter; those of textures are not used.</summary>
    public ReadOnlySpan<Vector4> Values => _state.Values;

    /// <summary>One for each parameter; null for white, and for what is no texture.</summary>
    public ReadOnlySpan<Texture?> Textures => _state.Textures;

    /// <summary>Incremented by every change, so that a backend uploads the values only when they have changed.</summary>
    public int Version => _state.Version;

    public Material Copy()
    {
        var copy = new Material(Shader);
        _state.Values.CopyTo(copy._state.Values, 0);
        _state.Textures.CopyTo(copy._state.Textures, 0);
        return copy;
    }

    /// <summary>Sets a parameter. One that the shader does not have is ignored, as a picture may have any material.</summary>
    public void Set(string parameter, Vector4 value)
    {
        var i = IndexOf(parameter);
        if (i < 0 || _state.Values[i] == value) return;
        _state.Values[i] = value;
        _state.Version++;
    }

    public void Set(string parameter, float value) => Set(parameter, new Vector4(value, 0, 0, 0));
    public void Set(string parameter, Color value) => Set(parameter, value.ToVector());

    /// <summary>Sets a texture; null for white. The material does not release it.</summary>
    public void Set(string parameter, Texture? value)
    {
        var i = IndexOf(parameter);
        if (i < 0 || _state.Textures[i] == value) return;
        _state.Textures[i] = value;
        _state.Version++;
    }

    int IndexOf(string parameter)
    {
        for (var i = 0; i < Shader.Parameters.Count; i++)
            if (Shader.Parameters[i].Name == parameter) return i;
        return -1;
    }

    sealed class State(Shader shader)
    {
        public readonly Vector4[] Values = shader.Parameters.Select(static p => p.Default).ToArray();
        public readonly Texture?[] Textures = new Texture?[shader.Parameters.Count];
        public int Version;
    }
}
