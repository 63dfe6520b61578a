namespace Tarnmere.Game.Activities.Pass;

/// <summary>The row below the last level: what the premium gives for finishing the pass.</summary>
public sealed class MergePassLastOneItem : Component
{
    MergePassActivityData _pass = null!;
    MergePassWnd _window = null!;

    public PassRewardGroup mRewards = null!;

    public void RefreshItem(MergePassActivityData pass, MergePassWnd window)
    {
        (_pass, _window) = (pass, window);
        Own(mRewards.ClaimAsked.Listen(GetReward));
        RefreshUI();
    }

    public void RefreshUI()
    {
        mRewards.Show(_pass.RewardsLastOne, _pass.LastOneReceived, isLocked: !_pass.IsVip);
        RefreshHint();
    }

    public void UnLockVip()
    {
        mRewards.OpenLock();
        RefreshHint();
    }

    void RefreshHint() => mRewards.ShowHint(_pass.IsVip && !_pass.LastOneReceived && _window.curShowLevel == _pass.MaxLevel);

    void GetReward()
    {
        if (!_pass.IsVip)
        {
            mRewards.ShakeLock();
            ShowBubble(_pass is { IsMaxLevel: true, LastOneReceived: false } ? "MergePass_39" : "MergePass_42");
        }
        else if (_pass.GetLastOneReward()) mRewards.PlayRewardAnim(_window.Node);
        else ShowBubble(_pass.LastOneReceived ? "MergePass_41" : "MergePass_40");
    }

    void ShowBubble(string key) => _window.mBubble.ShowBubble(mRewards.Node, key);
}
