using Tarnmere.Engine.Assets;
using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Text;
using Tarnmere.Game.App;
using Tarnmere.Game.Core.Localisation;
using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Tests.Content;

/// <summary>The texts that stand in layouts, in the fonts of the game.</summary>
public sealed class TextFitTests : EngineFixture
{
    /// <summary>A text that has to shrink further is hard to read, or too long to be a good one.</summary>
    const float SmallestPart = 0.7f;

    [Fact]
    public void EveryLabelIsReadableInEveryLanguage()
    {
        var content = ContentFolder.Find();
        ContentFolder[] folders =
            [ContentFolder.Open(Path.Combine(content, ContentFolder.Renewable)), ContentFolder.Open(Path.Combine(content, ContentFolder.Installed))];
        foreach (var folder in folders) Host.Assets.Open(folder);
        Vocabulary.Current.Add(typeof(Shell).Assembly);
        var loading = new Node("shell", Root).Add<Shell>().StartTask(TableManager.Inst.LoadCfg());
        for (var i = 0; i < 1000 && loading.IsRunning; i++) Frame(0);

        // Asleep, so that no window begins to work.
        var stage = new Node("stage", Root) { Active = false }.FillParent();
        var labels = new List<(Label Label, string Layout)>();
        foreach (var entry in folders.SelectMany(static f => f.Catalog.Entries))
        {
            if (entry.Kind != "layout" || !entry.Address.EndsWith(".prefab", StringComparison.Ordinal)) continue;
            var found = new List<Label>();
            Host.Assets.Load<Template>(entry.Address)!.Create(stage).CollectBelow(found, withInactive: true);
            labels.AddRange(found.Where(static l => l.Key != null).Select(l => (l, entry.Address)));
        }

        var faults = new List<string>();
        foreach (var language in Enum.GetNames<LanguageEnum>())
        {
            Host.Texts.Language = language;
            foreach (var (label, layout) in labels)
                if (label.Text == "" || label.ShownSize < label.FontSize * SmallestPart)
                    faults.Add($"{layout}, {language}: \"{label.Text}\" shrinks to {label.ShownSize / label.FontSize:P0}.");
        }
        Assert.NotEmpty(labels);
        Assert.Empty(faults);
    }
}
