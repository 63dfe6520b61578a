using Tarnmere.Engine.Layouts;
using Tarnmere.Game.Core.Assets;

namespace Tarnmere.Game.Progress.Toasts;

/// <summary>Hosts the two toasts, plain and on a dark strip. A new toast replaces the one of its style.</summary>
public sealed class UITips : AssetBehaviour, IMessage
{
    const string kTipPath = "Assets/AddressableAsset/Common/Prefabs/TipTpl.prefab";
    const string kBlackTipPath = "Assets/AddressableAsset/Common/Prefabs/BlackTipTpl.prefab";

    TipTpl? tip, blackTip;

    public TipTpl? mTip => tip ??= Make(kTipPath);
    public TipTpl? mBlackTip => blackTip ??= Make(kBlackTipPath);

    /// <param name="key">Key of the text.</param>
    /// <param name="x">From the middle of the screen, like <paramref name="y"/>.</param>
    public void ShowMergeHint(string key, float x, float y, TipAnimType animType) => mTip?.Show(key, x, y, animType);

    /// <summary>The same on a dark strip.</summary>
    /// <inheritdoc cref="ShowMergeHint"/>
    public void ShowPeripheralHint(string key, float x, float y) => mBlackTip?.Show(key, x, y, TipAnimType.Pop);

    public void OnReceive(MessageType type, MessageData? data)
    {
        if (type == MessageType.SceneChanged)
        {
            tip?.Node.Active = false;
            blackTip?.Node.Active = false;
        }
        if (data is not TipDataMessageData { info: { } key } toast) return;
        if (type == MessageType.PrintInfo) ShowMergeHint(key, toast.pos.X, toast.pos.Y, toast.mAnimType);
        else ShowPeripheralHint(key, toast.pos.X, toast.pos.Y);
    }

    protected override void OnCreate() => Own(MessageCenter.Inst.Listen(this, MessageType.PrintInfo, MessageType.BlackBgPrintInfo, MessageType.SceneChanged));

    TipTpl? Make(string path) => Load<Template>(path, out var layout) ? layout.Create<TipTpl>(Node) : null;
}
