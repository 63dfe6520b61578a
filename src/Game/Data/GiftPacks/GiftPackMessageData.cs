using Tarnmere.Game.Data.Tables;

namespace WYNMessage;

/// <summary>A gift pack that opened or closed.</summary>
public sealed class GiftPackMessageData : MessageData<GiftPackMessageData>
{
    public bool isOpen;
    public GiftPackTableData? giftPack;
    public DateTime closeTime;

    public void SetData(bool isOpen, GiftPackTableData giftPack, DateTime closeTime) =>
        (this.isOpen, this.giftPack, this.closeTime) = (isOpen, giftPack, closeTime);
}
