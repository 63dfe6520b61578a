using Tarnmere.Game.Data.Tables;

namespace Tarnmere.Game.Data.Items;

// How charges come back. All times are the player's local ones, and the player may change the clock: going back must not
// make a generator wait longer than it ever does.
public partial class MergeGeneratorData
{
    [NonSerialized] bool mIsInHardCD;

    /// <summary>Seconds for one charge.</summary>
    [NonSerialized] float mCDRecoverOneNeedTime;

    public override bool IsInHardCD() => mIsInHardCD;

    public override bool InitFromSave()
    {
        if (!base.InitFromSave() || mBaseTableData is not GeneratorTableData row) return false;
        mGeneratorTable = row;
        // Parts of generators have no times at all.
        mCDRecoverOneNeedTime = Math.Max(row.RecoverCD, 1f) / Math.Max(row.RecoverPoint, 1);
        mEnableTimes = Math.Max(mEnableTimes, 0);
        if (IsFree)
        {
            StopTimers();
            NeedUpdate = false;
            return true;
        }

        var now = Time.Now;
        BeginToRecover(now);
        LimitWaits(now);
        mIsInHardCD = mHardCDTime > now;
        if (mIsInHardCD) mEnableTimes = 0;
        else
        {
            mHardCDTime = DateTime.MinValue;
            TakeCharges(now);
        }
        NeedUpdate = !SettleWhenFull();
        return true;
    }

    public override void UpdateData(float realDeltaTime, float deltaTime)
    {
        var now = Time.Now;
        LimitWaits(now);
        if (mIsInHardCD && mHardCDTime > now)
        {
            var left = (float)(mHardCDTime - now).TotalSeconds;
            Tell(UIInfoType.UpdateHardCDUI, left / mGeneratorTable!.RecoverCD, left);
            return;
        }
        TakeCharges(now);
        if (mIsInHardCD)
        {
            mIsInHardCD = false;
            mHardCDTime = DateTime.MinValue;
            Tell(UIInfoType.CloseHardCDUI);
        }
        if (SettleWhenFull()) NeedUpdate = false;
    }

    public override int GetCDNeedGem()
    {
        var left = (float)(mHardCDTime - Time.Now).TotalSeconds;
        return left > 0 ? (int)MathF.Ceiling(left / mGeneratorTable!.RecoverPerGem) : 0;
    }

    public override void KillCD()
    {
        mIsInHardCD = false;
        mHardCDTime = DateTime.MinValue;
        // The rest may have run out by itself while the player paid or watched.
        mEnableTimes = Math.Max(mEnableTimes, mGeneratorTable!.RecoverPoint);
        mNextRecoverTime = Time.Now.AddSeconds(mCDRecoverOneNeedTime);
        Tell(UIInfoType.KillAllHardCD);
    }

    public override void ReduceCDByAd()
    {
        var now = Time.Now;
        var left = (float)(mHardCDTime - now).TotalSeconds - mGeneratorTable!.RecoverPerRV;
        if (left <= 0)
        {
            KillCD();
            return;
        }
        mHardCDTime = now.AddSeconds(left);
        Tell(UIInfoType.KillPartofHardCD, 0, left);
    }

    public override void GenCDBuff()
    {
        var wasResting = mIsInHardCD;
        StopTimers();
        mEnableTimes = mGeneratorTable?.CanUseTime ?? mEnableTimes;
        Tell(UIInfoType.GetGenBuff, wasResting ? 1 : 0);
    }

    public override void RemoveGenCDBuff()
    {
        // One that was restored while the buff ran may still lack charges, and no timer runs for them.
        BeginToRecover(Time.Now);
        Tell(UIInfoType.RemoveGenBuff);
    }

    void StopTimers()
    {
        mIsInHardCD = false;
        mHardCDTime = DateTime.MinValue;
        mNextRecoverTime = DateTime.MaxValue;
    }

    /// <summary>Gives a generator that lacks charges, but has no timer for them, what it would have after a rest.</summary>
    void BeginToRecover(DateTime now)
    {
        if (mGeneratorTable is not { } row || mEnableTimes >= row.CanUseTime || mNextRecoverTime != DateTime.MaxValue) return;
        mEnableTimes = Math.Max(mEnableTimes, row.RecoverPoint);
        mNextRecoverTime = now.AddSeconds(mCDRecoverOneNeedTime);
        NeedUpdate = true;
    }

    void LimitWaits(DateTime now)
    {
        var longestRest = now.AddSeconds(mGeneratorTable!.RecoverCD);
        if (mHardCDTime > longestRest) mHardCDTime = longestRest;
        var longestWait = now.AddSeconds(mCDRecoverOneNeedTime);
        if (mNextRecoverTime > longestWait && mNextRecoverTime != DateTime.MaxValue) mNextRecoverTime = longestWait;
    }

    /// <summary>Takes the charges that are due: the next one, and one for each period since.</summary>
    void TakeCharges(DateTime now)
    {
        if (now < mNextRecoverTime) return;
        var due = Math.Floor((now - mNextRecoverTime).TotalSeconds / mCDRecoverOneNeedTime) + 1;
        mEnableTimes = (int)Math.Min(mEnableTimes + due, mGeneratorTable!.CanUseTime);
        mNextRecoverTime = mNextRecoverTime.AddSeconds(due * mCDRecoverOneNeedTime);
    }

    /// <summary>A full generator waits for nothing.</summary>
    bool SettleWhenFull()
    {
        if (mEnableTimes < mGeneratorTable!.CanUseTime) return false;
        mEnableTimes = mGeneratorTable.CanUseTime;
        mNextRecoverTime = DateTime.MaxValue;
        return true;
    }
}
