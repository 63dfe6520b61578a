using System.Formats.Nrbf;
using Tarnmere.Game.Data;

namespace Tarnmere.Game.Core.Assets;

/// <summary>The player's level as it was saved last, read before the tables and the rest of the progress.</summary>
internal static class SavedLevel
{
    const string BaseSection = "PlayerBaseData.save";

    /// <summary>0 for somebody who has not played yet.</summary>
    public static int Read() => Host.Current.Saves.Read<object>(BaseSection, static content => LevelIn(content)) as int? ?? 0;

    static int LevelIn(ReadOnlyMemory<byte> content)
    {
        using var stream = new MemoryStream(content.ToArray());
        var section = NrbfDecoder.DecodeClassRecord(stream);
        if (section.TypeName.Name != "BaseData") throw new InvalidDataException($"It holds a {section.TypeName.Name}.");
        var money = section.GetClassRecord("mPlayerMoney");
        // A dictionary that never held anything has no such member.
        if (money == null || !money.HasMember("KeyValuePairs")) return 0;
        foreach (var record in ((SZArrayRecord<SerializationRecord>)money.GetArrayRecord("KeyValuePairs")!).GetArray())
            if (record is ClassRecord entry && entry.GetClassRecord("key")!.GetInt32("value__") == (int)AttrType.lv) return entry.GetInt32("value");
        return 0;
    }
}
