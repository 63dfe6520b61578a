using Tarnmere.Game.Core.Sound;

namespace Tarnmere.Game.Core;

public static partial class GlobalFunc
{
    /// <summary>Shows a toast, mostly with the reason why something cannot be done.</summary>
    /// <param name="key">Key of the text.</param>
    /// <param name="pos">Where it shows, counted from the middle of the screen.</param>
    public static void PrintToBoard(string key, Vector2 pos = default, TipAnimType anim = TipAnimType.Pop) => Print(MessageType.PrintInfo, key, pos, anim);

    /// <summary>The same on a dark strip.</summary>
    public static void PrintToBlackBoard(string key, Vector2 pos = default) => Print(MessageType.BlackBgPrintInfo, key, pos, TipAnimType.Pop);

    public static void PrintBoardFull(Vector2 pos = default) => PrintToBoard("BoardFull", pos);

    static void Print(MessageType type, string key, Vector2 pos, TipAnimType anim)
    {
        var data = MessageDataPool<TipDataMessageData>.Inst.Get();
        data.SetData(key, pos, anim);
        MessageCenter.Inst.PublishMessage(type, data);
        SoundManager.Inst.PlaySound(ConstData.kInvaildSoundPath);
    }
}
