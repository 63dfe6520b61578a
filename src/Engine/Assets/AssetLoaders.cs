using Tarnmere.Engine.Animation;
using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Particles;
using Tarnmere.Engine.Skeletons;
using Tarnmere.Engine.Sound;
using Tarnmere.Engine.Text;

namespace Tarnmere.Engine.Assets;

/// <summary>The kinds of content that the engine can load. The store and the content builder both use this list.</summary>
public static class AssetLoaders
{
    public static readonly IReadOnlyList<IAssetLoader> All =
    [
        new PageLoader(),
        new SpriteLoader(),
        new SpriteSetLoader(),
        new TextLoader(),
        new BytesLoader(),
        new TypefaceLoader(),
        new CurveLoader(),
        new MaterialLoader(),
        new SoundLoader(isMusic: false),
        new SoundLoader(isMusic: true),
        new RigLoader(),
        new ParticleLoader(),
        new AnimatorLoader(),
        new LayoutLoader(),
    ];

    static readonly Dictionary<string, IAssetLoader> ByKind = All.ToDictionary(l => l.Kind);

    /// <summary>The loader of a kind, or null for an unknown kind.</summary>
    public static IAssetLoader? For(string kind) => ByKind.GetValueOrDefault(kind);
}
