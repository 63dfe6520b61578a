using Tarnmere.Game.Data;
using Tarnmere.Game.Data.Saved;

namespace Tarnmere.Game.Core.Assets;

/// <summary>The player's level as it was saved last, read before the tables and the rest of the progress.</summary>
internal static class SavedLevel
{
    /// <summary>0 for somebody who has not played yet.</summary>
    public static int Read() => SectionFiles.Read<BaseData>(PlayerSaveDataEnum.PlayerBaseData)?.mPlayerMoney.GetValueOrDefault(AttrType.lv) ?? 0;
}
