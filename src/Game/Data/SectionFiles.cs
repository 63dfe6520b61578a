using Tarnmere.Game.Data.Format;

namespace Tarnmere.Game.Data;

/// <summary>
/// Writes the sections. Whoever saves one of them saves all that have changed, at the end of the frame and as one unit: so
/// a payment is never on the disk without what it paid for, whichever section that lies in.
/// </summary>
sealed class SectionFiles
{
    static readonly PlayerSaveDataEnum[] All = Enum.GetValues<PlayerSaveDataEnum>();

    readonly PlayerDataManager _player;
    readonly Action _write;

    /// <summary>What each file held when it was last written; null before the first time.</summary>
    readonly byte[]?[] _written = new byte[]?[All.Length];

    /// <summary>Sections that have been read. The others still lie on the disk, and nothing newer is known here.</summary>
    readonly HashSet<PlayerSaveDataEnum> _read = [];

    public SectionFiles(PlayerDataManager player) => (_player, _write) = (player, Write);

    public static string NameOf(PlayerSaveDataEnum section) => $"{section}.save";

    public void SaveLater() => Host.Current.Saves.SaveLater(_write);

    /// <summary>The section as it was last saved; null when there is none or nothing of it can be read.</summary>
    public T? Read<T>(PlayerSaveDataEnum section) where T : class
    {
        _read.Add(section);
        return Peek<T>(section);
    }

    /// <summary>The same for somebody who only wants to look.</summary>
    public static T? Peek<T>(PlayerSaveDataEnum section) where T : class => Host.Current.Saves.Read(NameOf(section), SaveFormat.Read<T>);

    void Write()
    {
        var isBoardWritten = _player.CollectForSaving();
        foreach (var section in All)
        {
            // While the board is being built, it does not know all of its items yet.
            if (section == PlayerSaveDataEnum.MergeCoreData && !isBoardWritten) continue;
            try { Write(section); }
            catch (Exception failure) { Log.Failure($"Saving {section}", failure); }
        }
    }

    void Write(PlayerSaveDataEnum section)
    {
        if (_read.Add(section) && Host.Current.Saves.Read(NameOf(section), static f => f.ToArray()) != null)
        {
            _read.Remove(section);
            throw new InvalidOperationException("It would replace progress that has not been read; call LoadData first.");
        }
        var file = SaveFormat.Write(_player.SectionOf(section));
        if (_written[(int)section] is { } last && file.SequenceEqual(last)) return;
        Host.Current.Saves.Save(NameOf(section), _written[(int)section] = file.ToArray());
    }
}
