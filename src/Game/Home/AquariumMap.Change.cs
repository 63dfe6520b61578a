using Tarnmere.Game.Core;
using Tarnmere.Game.Core.Sound;

namespace Script.Layer.HomeLayer;

// The animation from one decoration level to the next.
public sealed partial class AquariumMap
{
    /// <summary>Length in seconds of one repeat of the looping sound.</summary>
    const double SoundTurn = 1.54;

    Sequence? LevelUpAudioSeq;

    /// <summary>Plays the change to a level, then the completion burst.</summary>
    /// <param name="scale">Speed of the change.</param>
    /// <returns>Seconds of both.</returns>
    public float SetLevelUpAnimation(int level, float scale)
    {
        var burst = levelUpskeleton.LengthOf("up");
        if (ChangeTo(level) is not { } change) return burst;
        var seconds = GetLevelUpAnimationTime(level, scale);
        PlaySound(seconds);
        Play(change, loop: false, ended: () =>
        {
            SetLoopAnimation(level);
            PlayLevelCompleteSpine();
        }, scale);
        return burst + seconds;
    }

    /// <summary>Seconds of the change alone; 0 for a level to which nothing changes.</summary>
    public float GetLevelUpAnimationTime(int level, float scale) => ChangeTo(level) is { } change ? skeleton.LengthOf(change) / scale : 0;

    static string? ChangeTo(int level) => level switch { 2 => "lv1_lv2", 3 => "lv2_lv3", _ => null };

    void PlaySound(float seconds)
    {
        LevelUpAudioSeq?.Kill();
        if (mapID is 1006 or 1008)
        {
            SoundManager.Inst.PlayCustomSound(ConstData.kDec_Begin_1008);
            return;
        }
        // Stopped after the whole number of repeats nearest to the length of the change.
        SoundManager.Inst.PlayCustomSound(ConstData.kDec_BeginPath, loop: true);
        LevelUpAudioSeq = Node.After((float)(Math.Round(seconds / SoundTurn) * SoundTurn), SoundManager.Inst.StopCustomSound);
    }

    void PlayLevelCompleteSpine()
    {
        LevelUpAudioSeq?.Kill();
        SoundManager.Inst.PlayCustomSound(ConstData.kDec_CompletedPath);
        levelUpskeleton.Node.Active = true;
        levelUpskeleton.Play("up", ended: () => levelUpskeleton.Node.Active = false);
    }
}
