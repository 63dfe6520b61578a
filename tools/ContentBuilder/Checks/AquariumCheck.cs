using System.Globalization;
using Tarnmere.Engine.Assets;
using Tarnmere.Game.Core;

namespace Tarnmere.ContentBuilder.Checks;

/// <summary>Every aquarium has its map and its story scene, with all the animations that the game plays by name.</summary>
internal sealed class AquariumCheck : IContentCheck
{
    const string Root = "Assets/AddressableAsset/", Aquariums = Root + "Tables/FishBowlTable.txt", Stages = Root + "Tables/StoryItemTableData.txt";

    static readonly string[] Map = ["00scene", "lv1_loop", "lv1_lv2", "lv2_loop", "lv2_lv3", "lv3_loop"];
    static readonly string[] Scene = ["00_loop_A", "00_loop_A2", "00_loop_B", "00_loop_B2"];

    public void Run(ContentView content)
    {
        if (content.Items.TryGetValue(Aquariums, out var aquariums)) CheckAquariums(aquariums, content);
        if (content.Items.TryGetValue(Stages, out var stages)) CheckStages(stages, content);
    }

    static void CheckAquariums(ContentItem item, ContentView content)
    {
        foreach (var row in new TableText(item).Rows)
        {
            var folder = $"{Root}AquariumMap/AquariumMap_{row.Key}/";
            string?[] faults =
            [
                Missing($"{folder}AquariumMap_{row.Key}.prefab", [], content),
                Missing(folder + "scene", Map, content),
                Missing(folder + "front", Map, content),
                Missing(AddressOf(ConstData.kStoryPath_BG, row.Key), [], content),
                Missing(AddressOf(ConstData.kStoryPath_Spine, row.Key), Scene, content),
            ];
            foreach (var fault in faults.OfType<string>()) content.Fault(item.Source, row.Line, fault);
        }
    }

    static void CheckStages(ContentItem item, ContentView content)
    {
        var table = new TableText(item);
        int index = Array.IndexOf(table.Columns, "Index"), aquarium = Array.IndexOf(table.Columns, "Aquarium");
        foreach (var row in table.Rows)
        {
            // Missing cells are reported by the table check, a missing scene at its aquarium.
            if (row.Cells.ElementAtOrDefault(index)?.PadLeft(2, '0') is not { } number || row.Cells.ElementAtOrDefault(aquarium) is not { } id) continue;
            var scene = AddressOf(ConstData.kStoryPath_Spine, id);
            if (content.Has(scene) && Missing(scene, [$"{number}_loop_A", $"{number}_loop_AB", $"{number}_loop_B"], content) is { } fault)
                content.Fault(item.Source, row.Line, fault);
        }
    }

    static string AddressOf(string format, string id) => string.Format(CultureInfo.InvariantCulture, format, id, id);

    /// <summary>Describes what is missing of an asset and its animations; null when all is there.</summary>
    static string? Missing(string address, string[] animations, ContentView content)
    {
        if (!content.Items.TryGetValue(address, out var item)) return $"{address} does not exist.";
        try
        {
            if (RigCheck.Make(item, content) is not { } rig) return null;
            var missing = animations.Except(rig.Animations.Select(a => a.Name)).ToArray();
            return missing.Length == 0 ? null : $"{address} has no animation {string.Join(", ", missing)}.";
        }
        catch (ContentFault) { return null; } // Reported by the rig check.
    }
}
