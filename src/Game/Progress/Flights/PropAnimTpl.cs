using Tarnmere.Engine.Text;
using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Pools;
using Tarnmere.Game.UI.Widgets;

namespace Tarnmere.Game.Progress.Flights;

/// <summary>An item on its way to the merge cards, or to wherever it is wanted.</summary>
[Pooled("RewardItems/Prefabs/PropAnimTpl")]
public sealed class PropAnimTpl : CurveAnimTpl<PropAnimTpl>
{
    /// <summary>Width of an icon for which the number has its own size.</summary>
    const float FullWidth = 102;

    Node? _target;
    Vector2 _iconSize;
    Action<PropAnimTpl>? _arrived;

    public MergeImage mIcon = null!;
    public Label mNumText = null!;
    public Text2DOutline mOutline = null!;

    public int mID;
    public int mCount;
    public bool mShowNum;

    protected override float EndScale => 0.6f;

    protected override void Init()
    {
        base.Init();
        _iconSize = mIcon.Node.Size;
    }

    public override void AddListener()
    {
        base.AddListener();
        Node.Scale = new Vector2(0.2f);
    }

    public override void RemoveListener()
    {
        SetOutline(Color.Clear, 0);
        Utils.UnLoadSprite(mIcon);
        (mIcon.Node.Size, mNumText.Node.Scale) = (_iconSize, Vector2.One);
        (_target, _arrived) = (null, null);
        base.RemoveListener();
    }

    public void SetData(int id, int count, bool nativeSize, bool ShowNum)
    {
        (mID, mCount, mShowNum) = (id, count, ShowNum);
        mNumText.Node.Active = ShowNum;
        if (ShowNum) mNumText.SetNumber(count);
        if (!nativeSize) mNumText.Node.Scale = new Vector2(mIcon.Node.Width / FullWidth);
        Utils.SetSprite(mIcon, id, nativeSize);
    }

    /// <summary>Sets the outline of the count text.</summary>
    public void SetOutline(Color color, float width) => (mOutline.OutlineColor, mOutline.OutlineWidth) = (color, width);

    /// <summary>Flies to the merge cards, or at home to the button that leads to them.</summary>
    public void DoMoveToMergeCardAnim() => StartTask(CardFlight.Steps(this, FlightGoal.Items, new Landing(mID, mCount, IsFirst: true), 1.5f));

    /// <param name="onAnimOver">Called when the icon has arrived.</param>
    /// <param name="addNum">Not used, like <paramref name="isfirst"/>: the caller counts what arrives.</param>
    public void DoPropAnim(
        Node destTf, Action<PropAnimTpl>? onAnimOver, Vector2 burst, float interval, float OriginalScale, float BiggestScale, int addNum, bool isfirst)
    {
        (_target, _arrived) = (destTf, onAnimOver);
        Fly(burst, interval, OriginalScale, BiggestScale, addNum);
    }

    protected override Node? FindTarget() => _target is { Exists: true } ? _target : null;

    protected override void OnArrive() => _arrived?.Invoke(this);
}
