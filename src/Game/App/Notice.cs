using Tarnmere.Engine.Layouts;
using Tarnmere.Engine.Text;
using Tarnmere.Game.Core.Assets;

namespace Tarnmere.Game.App;

/// <summary>
/// A question of the program itself, in English and above everything else: for the moments in which there are no tables and
/// no windows yet, such as a start that cannot go on.
/// </summary>
public sealed class Notice : Component
{
    const string Layout = "Assets/AddressableAsset/Common/Window/Notice.prefab";

    Node mPanel = null!;
    Label mTitle = null!, mText = null!, mMainText = null!, mOtherText = null!;
    Button mMain = null!, mOther = null!;

    /// <summary>Shows the question until the player has chosen one of two answers. The main one leads on.</summary>
    public static void Ask(string title, string text, (string Text, Action Do) main, (string Text, Action Do) other)
    {
        if (!ResourceManager.Inst.Load<Template>(Layout, out var layout))
        {
            // Without a panel nobody can answer, and the game would wait for ever.
            Log.Error($"{title}: {text}");
            other.Do();
            return;
        }
        layout.Create<Notice>(Host.Current.Root).Show(title, text, main, other);
    }

    void Show(string title, string text, (string Text, Action Do) main, (string Text, Action Do) other)
    {
        (mTitle.Text, mText.Text, mMainText.Text, mOtherText.Text) = (title, text, main.Text, other.Text);
        Own(mMain.Clicked.Listen(() => Answer(main.Do)));
        Own(mOther.Clicked.Listen(() => Answer(other.Do)));
        mPanel.Scale = new Vector2(0.7f);
        mPanel.ScaleTo(1, 0.25f).Ease(Ease.OutBack).InRealTime();
    }

    void Answer(Action answer)
    {
        // Gone first: the answer may lead to the next question.
        Node.DestroyNow();
        answer();
    }

    protected override void OnDestroy() => ResourceManager.Inst.UnLoad(Layout);

    [DataSet("question")]
    void FillQuestion() => Show(
        "Something is missing", "Some files of the game could not be read (Level, Task). Please try again, or install the game anew.",
        ("Retry", static () => { }), ("Quit", static () => { }));
}
