using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Sound;

namespace Tarnmere.Game.Board;

public static partial class MergeHelper
{
    sealed class MergeStreak
    {
        public double mLastMergeTime = double.NegativeInfinity;
        public int mMergeSoundIndex;
    }

    static readonly Holder<MergeStreak> Streak = new(static () => new MergeStreak());

    /// <summary>Plays the sound of a merge. Merges in quick succession climb a scale.</summary>
    public static void PlayMergeSound()
    {
        var streak = Streak.Value;
        if (Time.RealSinceStart - streak.mLastMergeTime > ConstData.kCoroMergeSoundInterval) streak.mMergeSoundIndex = 1;
        streak.mLastMergeTime = Time.RealSinceStart;
        SoundManager.Inst.PlaySound(string.Format(ConstData.kMergeSoundPath, Math.Min(streak.mMergeSoundIndex++, ConstData.kMergeSoundCount)), 0);
    }
}
