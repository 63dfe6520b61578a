using Tarnmere.Game.Core.Services;
using Tarnmere.Game.Home.Rating;

namespace Tarnmere.Game.Tests.Home;

public sealed class RatingTests : HomeGame
{
    static bool IsAnswered => Player.mPlayerData.isCommitEvaluate;

    [Fact]
    public void OnlyAChosenStarCommitsAndTheThanksCloseTheWindow()
    {
        var window = Ask();
        Tap(window.m_pBtn_Commit);
        window.ClickBack();
        Assert.False(IsAnswered);

        Commit(window);
        Assert.True(IsAnswered && window.m_pCommitAfterRoot.Active);
        UntilFree();
    }

    [Fact]
    public void ClosingLeavesTheRequestUnanswered()
    {
        Tap(Ask().m_pBtn_Close);
        UntilFree();
        Assert.False(IsAnswered);
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, false)]
    [InlineData(null, true)]
    public void AReviewIsLaunchedOnceAndThankedForUnlessItFails(bool? succeeds, bool isThanked)
    {
        var review = new PendingReview();
        StoreReview.Service = review;
        var window = Ask();
        Commit(window);
        Tap(window.m_pBtn_Commit);
        Assert.False(window.m_pCommitAfterRoot.Active);

        var end = Assert.Single(review.Launched);
        if (succeeds is { } result) end(result);
        Game.Run(12);
        Assert.Equal(isThanked, !window.Exists);
    }

    EvaluateWnd Ask()
    {
        Player.mPlayerData.isCommitEvaluate = false;
        Player.CheckShowEvaluate();
        Home.StartRunAction();
        Game.Run(1);
        return Assert.IsType<EvaluateWnd>(UI.CurWnd);
    }

    void Commit(EvaluateWnd window)
    {
        Tap(window.m_pStarBtns[0]);
        Tap(window.m_pBtn_Commit);
    }

    sealed class PendingReview : IStoreReview
    {
        public List<Action<bool>> Launched { get; } = [];
        public void Request(Action<object?> answered) => answered(this);
        public void Launch(object info, Action<bool> ended) => Launched.Add(ended);
    }
}
