using Tarnmere.Engine.Backends.Headless;
using WYNMessage;

namespace Tarnmere.Bench;

/// <summary>Every part of the game talks through messages, some many times a frame.</summary>
sealed class MessageMemory() : Figure("memory allocated by a message that three listeners hear", 0, "bytes")
{
    const int Messages = 10_000;

    protected override IEnumerable<double> Measure()
    {
        using var host = new Host(new HeadlessBackend(), new ManualClock(), seed: 1);
        for (var i = 0; i < 3; i++) MessageCenter.Inst.AddListener(MessageType.PlayerAttrChanged, new Listener());
        foreach (var bytes in BytesOfOne(Messages, Publish)) yield return bytes;
    }

    static void Publish()
    {
        for (var i = 0; i < Messages; i++)
        {
            var data = MessageDataPool<AttrChangedMessageData>.Inst.Get();
            data.SetData(Game.Data.Player.AttrType.gold, directRefresh: true, 1);
            MessageCenter.Inst.PublishMessage(MessageType.PlayerAttrChanged, data);
        }
    }

    sealed class Listener : IMessage
    {
        public void OnReceive(MessageType type, MessageData? data) { }
    }
}
