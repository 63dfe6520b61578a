namespace Tarnmere.Game.Tests.Board;

/// <summary>Records messages: a change of items as "+added -removed", a toast by its key, others by their type.</summary>
sealed class Heard : IMessage, IDisposable
{
    readonly IDisposable _listening;

    public Heard(params MessageType[] types) => _listening = MessageCenter.Inst.Listen(this, types);

    public List<string> Lines { get; } = [];

    public void OnReceive(MessageType type, MessageData? data) => Lines.Add(data switch
    {
        MergeDataChangeData change => $"+{change.addId} -{change.minusId}",
        TipDataMessageData toast => toast.info!,
        _ => $"{type}",
    });

    public void Dispose() => _listening.Dispose();
}
