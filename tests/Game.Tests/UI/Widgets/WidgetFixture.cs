using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Layouts;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Tests.UI.Widgets;

/// <summary>Makes widgets and their cells from layouts that a test writes itself.</summary>
public abstract class WidgetFixture : EngineFixture
{
    readonly string _folder = Directory.CreateTempSubdirectory("widgets").FullName;
    int _layouts;

    protected WidgetFixture()
    {
        Vocabulary.Current.Add(typeof(UIManager).Assembly);
        Vocabulary.Current.Add(typeof(WidgetFixture).Assembly);
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(_folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    protected Template Layout(string text, string? address = null)
    {
        var file = $"{_layouts++}";
        File.WriteAllText(Path.Combine(_folder, file), text);
        address ??= $"Assets/{file}.prefab";
        Host.Assets.Open(new ContentFolder(_folder, new Catalog([new CatalogEntry(address, "layout", file, text.Length, "")])));
        return Host.Assets.Load<Template>(address)!;
    }

    /// <summary>A list of this class in the middle of the screen.</summary>
    protected T List<T>(float width, float height, string attributes = "") where T : RecyclingList =>
        Layout($"""<scroll script="{typeof(T).Name}" size="{width} {height}" {attributes}><node name="Content"/></scroll>""").Create<T>(Root);
}
