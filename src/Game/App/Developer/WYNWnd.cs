using System.Globalization;
using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Text;
using Tarnmere.Game.Core.Localisation;
using Tarnmere.Game.Data;

namespace Tarnmere.Game.App.Developer;

/// <summary>The developer panel: time scale, language, and a list of preset commands.</summary>
public sealed partial class WYNWnd : Component, IDrag
{
    Button close = null!, sendBtn = null!, speedUpBtn = null!, speedDownBtn = null!, mLastLanguageBtn = null!, mNextLanguageBtn = null!;

    /// <summary>The command line.</summary>
    Label inputField = null!;
    Label speedTxt = null!;
    Node BtnsInfoPanel = null!;
    Template mPresetTpl = null!;

    public void SetActive(bool active) => Node.Active = active;

    public void OnDragBegin(PointerEvent e) { }
    public void OnDrag(PointerEvent e) => Node.AnchoredPosition += e.Step;
    public void OnDragEnd(PointerEvent e) { }

    protected override void OnCreate()
    {
        Own(close.Clicked.Listen(() => SetActive(false)));
        Own(speedUpBtn.Clicked.Listen(SpeedUp));
        Own(speedDownBtn.Clicked.Listen(SpeedDown));
        Own(sendBtn.Clicked.Listen(OnSend));
        Own(mLastLanguageBtn.Clicked.Listen(OnClickLastLanguage));
        Own(mNextLanguageBtn.Clicked.Listen(OnClickNextLanguage));
        InitBtns();
        ShowSpeed();
    }

    void InitBtns()
    {
        foreach (var (label, command) in Presets) InitBtn(mPresetTpl.Create(BtnsInfoPanel), label, command);
    }

    void InitBtn(Node node, string label, string command)
    {
        node.GetBelow<Label>()!.Text = label;
        Own(node.Get<Button>()!.Clicked.Listen(() => OnClickItemBtn(command)));
    }

    void OnClickItemBtn(string command) => inputField.Text = command;

    /// <summary>Deliberately empty: the commands have no interpreter.</summary>
    static void OnSend() { }

    void SpeedUp() => SetSpeed(Host.TimeScale * 2);
    void SpeedDown() => SetSpeed(Host.TimeScale * 0.5f);

    void SetSpeed(float speed)
    {
        Host.TimeScale = speed;
        ShowSpeed();
    }

    void ShowSpeed() => speedTxt.Text = Host.TimeScale.ToString(CultureInfo.InvariantCulture);

    static void OnClickNextLanguage() => StepLanguage(1);
    static void OnClickLastLanguage() => StepLanguage(-1);

    static void StepLanguage(int step)
    {
        var count = Enum.GetValues<LanguageEnum>().Length;
        PlayerDataManager.Inst.SetLanguage((LanguageEnum)(((int)PlayerDataManager.Inst.GetLanguage() + step + count) % count));
    }
}
