using Tarnmere.Game.Core.Pools;

namespace Tarnmere.Game.Tests.Core;

public class MessageCenterTests : EngineFixture
{
    readonly List<string> _heard = [];

    [Fact]
    public void TheNewestListenerIsCalledFirstAndNoneTwice()
    {
        Listener a = Listen("a"), b = Listen("b");
        Listen("c");
        MessageCenter.Inst.AddListener(MessageType.LevelUp, a);
        Publish();
        Assert.Equal("c b a", Heard());

        MessageCenter.Inst.RemoveListener(MessageType.LevelUp, a);
        MessageCenter.Inst.RemoveListener(MessageType.LevelUp, b);
        Publish();
        Assert.Equal("c", Heard());
    }

    [Fact]
    [ExpectsError("broken")]
    public void ListenersMayBeAddedRemovedAndFailDuringADispatch()
    {
        Listener a = Listen("a"), b = Listen("b"), late = new("late", _heard);
        var c = Listen("c");
        Listen("d").Do = () => throw new InvalidOperationException("broken");
        c.Do = () =>
        {
            // One that heard nothing yet, itself, and a new one; and a message within the message.
            MessageCenter.Inst.RemoveListener(MessageType.LevelUp, b);
            MessageCenter.Inst.RemoveListener(MessageType.LevelUp, c);
            MessageCenter.Inst.AddListener(MessageType.LevelUp, late);
            c.Do = null;
            Publish();
        };
        Publish();
        Assert.Equal("d c d a a", Heard().Replace("late ", ""));
        Assert.Contains(Logged, l => l.Contains("broken"));

        Publish();
        Assert.Equal("late d a", Heard());
        Assert.NotNull(a);
    }

    [Fact]
    public void AnOwnedSubscriptionEndsWithItsComponent()
    {
        var node = new Node("ear", Root);
        node.Add(new TouchArea()).Own(MessageCenter.Inst.Listen(new Listener("a", _heard), MessageType.LevelUp, MessageType.NextDay));
        Publish();
        MessageCenter.Inst.PublishMessage(MessageType.NextDay);
        Assert.Equal("a a", Heard());
        node.DestroyNow();
        Publish();
        MessageCenter.Inst.PublishMessage(MessageType.NextDay);
        Assert.Equal("", Heard());
    }

    [Fact]
    public void APayloadGoesBackToItsPoolWithItsListsWhetherAnybodyListensOrNot()
    {
        var data = MessageDataPool<MultiMergeDataChangeData>.Inst.Get();
        var added = ListPool<int>.Inst.Get();
        added.Add(300101);
        data.SetData(added, null);
        MessageCenter.Inst.PublishMessage(MessageType.MergeItemsChanged, data);

        Assert.Null(data.addList);
        Assert.Same(added, ListPool<int>.Inst.Get());
        Assert.Empty(added);
        Assert.Same(data, MessageDataPool<MultiMergeDataChangeData>.Inst.Get());
    }

    [Fact]
    [ExpectsError("given back twice")]
    public void APayloadPublishedTwiceDoesNotServeTwoMessagesLater()
    {
        var data = MessageDataPool<IntMessageData>.Inst.Get();
        MessageCenter.Inst.PublishMessage(MessageType.LevelUp, data);
        MessageCenter.Inst.PublishMessage(MessageType.LevelUp, data);
        Assert.NotSame(MessageDataPool<IntMessageData>.Inst.Get(), MessageDataPool<IntMessageData>.Inst.Get());
        Assert.Single(Logged);
    }

    Listener Listen(string name)
    {
        var listener = new Listener(name, _heard);
        MessageCenter.Inst.AddListener(MessageType.LevelUp, listener);
        return listener;
    }

    static void Publish() => MessageCenter.Inst.PublishMessage(MessageType.LevelUp);

    string Heard()
    {
        var heard = string.Join(' ', _heard);
        _heard.Clear();
        return heard;
    }

    sealed class Listener(string name, List<string> heard) : IMessage
    {
        public Action? Do;

        public void OnReceive(MessageType type, MessageData? data)
        {
            heard.Add(name);
            Do?.Invoke();
        }
    }
}
