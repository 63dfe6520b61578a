using Tarnmere.Game.Core;

namespace WYNMessage;

/// <summary>A pair of whole numbers.</summary>
public sealed class SeriVectorMessageData : MessageData<SeriVectorMessageData>
{
    public SerializeVector2 v2;

    public void SetData(SerializeVector2 v2) => this.v2 = v2;
}
