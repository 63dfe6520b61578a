using Tarnmere.Game.UI;
using Tarnmere.Game.UI.Confirm;

namespace Tarnmere.Game.Tests.UI;

public sealed class ConfirmTests : WindowFixture
{
    readonly List<string> _answers = [];

    [Fact]
    public void AnAnswerCountsOnceAndOnlyWhenTheWindowIsOpen()
    {
        Ask("");
        Run(0.2);
        Click(Part("mCertainBtn"));
        Assert.Empty(_answers);
        Run(0.25);
        Assert.Equal(["yes"], _answers);
        Click(Part("mCancelBtn"));
        Assert.Equal(["yes"], _answers);
        Run(0.5);
        Assert.False(UI.IsWndOpen(WindowType.ConfirmWnd));
    }

    [Theory]
    [InlineData("mCancelBtn", "no")]
    [InlineData("mCloseBtn", "no")]
    [InlineData("", "")]
    public void CancelAndCloseCallTheCancelCallbackButTheBackKeyDoesNot(string button, string answer)
    {
        Ask("");
        Run(0.5);
        if (button == "") UI.OnClickBack();
        else Click(Part(button));
        Run(0.5);
        Assert.Equal((false, answer), (UI.IsWndOpen(WindowType.ConfirmWnd), string.Join(" ", _answers)));
    }

    [Fact]
    public void OneAnswerMayLeadToTheNextQuestion()
    {
        Ask("first ", next: () => Ask("second "));
        Run(0.5);
        Click(Part("mCertainBtn"));
        Run(1);
        Assert.True(UI.IsWndOpen(WindowType.ConfirmWnd));
        Click(Part("mCertainBtn"));
        Run(0.5);
        Assert.Equal(["first yes", "second yes"], _answers);
        Assert.False(UI.IsWndOpen(WindowType.ConfirmWnd));
    }

    void Ask(string name, Action? next = null) => Open(WindowType.ConfirmWnd, new ConfirmData
    {
        onClickCertain = () =>
        {
            _answers.Add(name + "yes");
            next?.Invoke();
        },
        onClickCancel = () => _answers.Add(name + "no"),
    });

    static Node Part(string name) => UI.CurWnd!.Node.Find("mWindowContent/" + name)!;
}
