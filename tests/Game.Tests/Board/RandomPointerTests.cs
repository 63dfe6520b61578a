using Tarnmere.Game.Board;
using Tarnmere.Game.Board.Bag;
using Tarnmere.Game.Data.Items;
using Tarnmere.Game.Data.Player;
using Tarnmere.Game.Data.Tables;
using Tarnmere.Game.Orders;
using Tarnmere.Game.UI;

namespace Tarnmere.Game.Tests.Board;

/// <summary>Thousands of hasty taps and drags on the board, the bag and the cards, most of them while the last one is still being shown.</summary>
public sealed class RandomPointerTests : IMessage
{
    const string Layout = """
        300101 box     sand   sand    *300102 box     300104
        box    *300101 box    300121  *300121 box     box
        300102 300104  300102 100104  300123  *300103 box
        300121 311002  200104 300105  300122  300103  .
        .      300103  300101 300122  300101  300104  300106
        o300102 300101 .      300121  300102  .       300121
        300121 .       300103 o300106 .       300122  300101
        """;

    readonly HashSet<MergeData> _bubbles = [];
    readonly HashSet<string> _seen = [];
    long _expected;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void NoItemIsLostOrDoubledAndNothingSticks(ulong seed)
    {
        using var game = new BoardGame(Layout, level: 5);
        var random = new RandomSource(seed);
        game.Set(AttrType.energy, 5000);
        game.Player.AddBuff(AttrType.GenFreeCD, 100_000);
        using var listening = MessageCenter.Inst.Listen(this, MessageType.PlayerAttrChanged);
        _expected = Worth(game);
        for (var action = 1; action <= 2500; action++)
        {
            var (inBag, cards) = (game.Player.GetMergeBagDatas().Count, game.Player.GetMergeCards().Count);
            Act(game, random);
            if (game.Player.GetMergeBagDatas().Count != inBag) _seen.Add(game.Player.GetMergeBagDatas().Count > inBag ? "stored" : "taken out");
            if (game.Player.GetMergeCards().Count < cards) _seen.Add("card played");
            game.Run(random.Range(0, 4) == 0 ? random.Range(0f, 0.5f) : 0);
            CountOpenedBubbles(game);
            if (UIManager.Inst.CurWnd is { } window and not BagWnd) UIManager.Inst.CloseWnd(window.Type);
            // What a save would hold, in the middle of whatever is going on.
            Assert.Equal((action, _expected), (action, Worth(game)));
            if (action % 50 != 0) continue;
            UIManager.Inst.CloseWnd(WindowType.BagInfoWnd);
            game.Run(3);
            game.AssertSound();
        }
        Assert.Equal(["card played", "stored", "taken out"], _seen.Order());
        var items = game.Items();
        game.Reopen();
        Assert.Equal(_expected, Worth(game));
        Assert.Equal(items.Select(static item => item[..3]), game.Items().Select(static item => item[..3]));
    }

    /// <summary>Each point of energy has bought one item of the first level.</summary>
    void IMessage.OnReceive(MessageType type, MessageData? data)
    {
        if (data is AttrChangedMessageData { attrType: AttrType.energy, deltaNum: -1 }) _expected++;
    }

    void Act(BoardGame game, RandomSource random)
    {
        var board = game.Board;
        var bagButton = MergeShell.Inst!.mBotUI!.mBagTf.WorldPosition;
        if (UIManager.Inst.CurWnd is BagWnd bag)
        {
            ActInBag(bag.mBageBoard);
            return;
        }
        var item = Pick(board.mMergeItems);
        var equal = board.GetSlots().Cast<SlotItem>()
            .Where(c => c != board.GetSlot(item) && (c.GetItem()?.MData!.ID ?? c.GetFreezeId()) == item.MData!.ID).ToList();
        switch (random.Range(0, 120))
        {
            case < 30: Drag(item.Node.WorldPosition, equal.Count > 0 ? Pick(equal).Node.WorldPosition : OnBoard()); break;
            case < 50: Drag(item.Node.WorldPosition, OnBoard()); break;
            case < 56: Drag(OnBoard(), new Vector2(random.Range(-420f, 420f), random.Range(-800f, 800f))); break;
            case < 66: Tap(OnBoard(), random.Range(1, 3)); break;
            case < 92: Tap(board.mMergeItems.Find(static view => view.MData is MergeGeneratorData)?.Node.WorldPosition ?? OnBoard(), random.Range(1, 4)); break;
            case < 93 when UIManager.Inst.MFreezeTag == FreezeLayer.None: MergeHelper.SortAllItems(); break;
            case < 94 when UIManager.Inst.MFreezeTag == FreezeLayer.None: board.UseSicssors(); break;
            case < 99 when UIManager.Inst.MFreezeTag == FreezeLayer.None: Sell(); break;
            case >= 100 and < 107: Drag(item.Node.WorldPosition, bagButton); break;
            case >= 107 and < 110: Press(bagButton, random.Range(1, 3)); break;
            case >= 110 and < 115 when CustomerHandler.Inst.GetMergCardTf(InScreen: true) is { } pile: Press(pile.WorldPosition, random.Range(1, 4)); break;
            case >= 115: GrantCard(300101 + random.Range(0, 3)); break;
        }

        void ActInBag(BagBoard pockets)
        {
            Vector2 Pocket() => pockets.GetBagSlotItemByIndex(random.Range(0, 7))!.Node.WorldPosition;
            switch (random.Range(0, 10))
            {
                case < 4: Press(Pocket(), random.Range(1, 4)); break;
                case < 7: Pull(Pocket(), Pocket()); break;
                case < 9: Pull(Pocket(), bagButton); break;
                default: game.Game.Backend.Press(Key.Escape); break;
            }
        }

        void GrantCard(int id)
        {
            game.Player.AddProp(id, refresh: true);
            _expected += Worth(id);
        }

        T Pick<T>(List<T> list) => list[random.Range(0, list.Count)];
        Vector2 OnBoard() => board.Node.ToWorld(board.HalfBoardSize * new Vector2(random.Range(-1f, 1f), random.Range(-1f, 1f)));

        // A press beside the board could serve a customer or sell.
        bool MayPress(Vector2 place) => board.Node.Rect.Contains(board.Node.ToLocal(place));

        void Tap(Vector2 place, int times)
        {
            if (MayPress(place)) Press(place, times);
        }

        void Press(Vector2 place, int times)
        {
            for (var i = 0; i < times; i++)
            {
                game.Point(place, true);
                game.Point(place + new Vector2(random.Range(0f, 10f), 0), false);
            }
        }

        void Drag(Vector2 from, Vector2 to)
        {
            if (MayPress(from)) Pull(from, to);
        }

        void Pull(Vector2 from, Vector2 to)
        {
            game.Point(from, true);
            for (int steps = random.Range(0, 6), i = 1; i <= steps; i++) game.Point(Vector2.Lerp(from, to, (float)i / steps), true);
            if (random.Range(0, 30) == 0) game.Game.Backend.ChangeFocus(false);
            game.Point(to, false);
        }

        void Sell()
        {
            if (board.SelectMergeItem is not MergeItem { MData: MergeNormalData { mIsLock: false } data } || !board.Sell()) return;
            game.Run(random.Range(0f, 0.5f));
            if (random.Range(0, 2) == 0) board.Revert(data);
            else _expected -= Worth(data.ID);
        }
    }

    void CountOpenedBubbles(BoardGame game)
    {
        _expected += _bubbles.Where(static data => !data.mIsLock).Sum(static data => Worth(data.ID));
        _bubbles.RemoveWhere(static data => !data.mIsLock);
        _bubbles.UnionWith(game.Board.mMergeItems.Where(static view => view.IsLocking).Select(static view => view.MData!));
    }

    /// <summary>How many items of the first level are in everything that the player has, ice and cards included. No move changes it.</summary>
    static long Worth(BoardGame game)
    {
        var items = game.Board.ExportPlayerData().Concat(game.Player.GetMergeBagDatas()).Where(static item => !item.mIsLock).ToList();
        return items.Concat(items.OfType<MergeMakerData>().SelectMany(static maker => maker.mDatasInKitch ?? [])).Sum(static item => Worth(item.ID))
            + game.Player.GetMergeCards().Sum(Worth) + game.Board.GetSlots().Cast<SlotItem>().Sum(static cell => Worth(cell.mData!.MergeId));
    }

    static long Worth(int id) => TableManager.Inst.GetBaseTableDataByID(id) is { MergeType: 300100 or 300120 } row ? 1L << (row.MergeLevel - 1) : 0;
}
