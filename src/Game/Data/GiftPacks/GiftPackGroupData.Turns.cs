using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.GiftPacks;

// One pack of a group is open at a time. The last pack's successor is tried first, then the group's rows in table order.
public sealed partial class GiftPackGroupData
{
    public GiftPackGroupData(int type) => Type = type;

    /// <summary>The pack that is open now, or null. Reading it corrects an end that lies too far ahead.</summary>
    public GiftPackData? OpenPack
    {
        get
        {
            if (!IsOpen) return null;
            LastOpenGiftPack?.LimitCloseTime();
            return LastOpenGiftPack;
        }
    }

    /// <summary>Returns a pack's state, creating it on first use; null when the pack is not in this group.</summary>
    public GiftPackData? GetGiftPackData(int id) =>
        GiftPackItemDic.TryGetValue(id, out var pack) && pack.GetType() == New(id).GetType() ? pack : CreateGiftPackData(id);

    public GiftPackData? CreateGiftPackData(int id) =>
        TableManager.Inst.GetGiftPackData(id)?.Type == Type ? GiftPackItemDic[id] = New(id) : null;

    public bool TryOpenGiftPack(int id) => TryOpenGiftPack(TableManager.Inst.GetGiftPackData(id));

    public bool TryOpenGiftPack(GiftPackTableData? row)
    {
        if (IsOpen || row?.Type != Type || GetGiftPackData(row.ID) is not { } pack || !pack.CanOpen()) return false;
        pack.Open();
        SetOpenData(pack);
        PublishState(row, pack);
        return true;
    }

    /// <summary>Opens the first pack in table order that qualifies.</summary>
    public bool TryOpenGiftPackGroup()
    {
        if (IsOpen) return false;
        foreach (var row in TableManager.Inst.GetGiftPackGroup(Type) ?? [])
            if (TryOpenGiftPack(row)) return true;
        return false;
    }

    /// <summary>Opens the last pack's successor, or else the first pack that qualifies.</summary>
    public bool TryOpenNextGiftPack()
    {
        if (IsOpen) return false;
        var last = LastOpenGiftPack == null ? null : TableManager.Inst.GetGiftPackData(LastOpenGiftPack.ID);
        return last?.NextOpenID >= 0 && TryOpenGiftPack(last.NextOpenID) || TryOpenGiftPackGroup();
    }

    /// <summary>Opens a pack regardless of its conditions. For developers and data sets.</summary>
    public void ForceOpen(int id)
    {
        if (GetGiftPackData(id) is not { } pack) return;
        pack.Open();
        SetOpenData(pack);
    }

    /// <summary>Makes a pack the open one of the group.</summary>
    public void SetOpenData(GiftPackData pack) => (LastOpenGiftPack, IsOpen) = (pack, true);

    /// <summary>Closes the open pack if it is this one and may close.</summary>
    public void CloseGiftPack(int id)
    {
        if (OpenPack is not { } pack || pack.ID != id || !pack.CloseSelf()) return;
        IsOpen = false;
        if (TableManager.Inst.GetGiftPackData(id) is { } row) PublishState(row, pack);
        PlayerDataManager.Inst.Save(PlayerSaveDataEnum.GiftPackData);
    }

    /// <summary>Closes the open pack if it has expired.</summary>
    public void CheckTimeEnd()
    {
        if (OpenPack is { IgnoreTime: false } pack && pack.CheckTimeEnd()) CloseGiftPack(pack.ID);
    }

    /// <inheritdoc cref="GiftPackData.SetClaimed"/>
    public bool SetClaimed(int id, int part) => GiftPackItemDic.TryGetValue(id, out var pack) && pack.SetClaimed(part);

    /// <summary>Whether the second part of a two-part pack can be claimed. Always true for a plain pack.</summary>
    public bool CanGetReward() => !IsInTwoParts || LastOpenGiftPack is TwoPartGiftPackData { canGetNextReward: true };

    public bool IsInTwoParts => (GiftPackType)Type is GiftPackType.Cinderella or GiftPackType.Alice;

    GiftPackData New(int id) => (GiftPackType)Type switch
    {
        GiftPackType.Alice => new AliceGiftPackData(id, Type),
        GiftPackType.Cinderella => new CinderellaGiftPackData(id, Type),
        _ => new GiftPackData(id, Type),
    };

    static void PublishState(GiftPackTableData row, GiftPackData pack)
    {
        var message = MessageDataPool<GiftPackMessageData>.Inst.Get();
        message.SetData(pack.IsOpen, row, pack.CloseTime);
        MessageCenter.Inst.PublishMessage(MessageType.GiftPackStateChange, message);
    }
}
