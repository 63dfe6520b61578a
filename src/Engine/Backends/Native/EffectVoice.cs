using Rl = Raylib_cs.Raylib;

namespace Tarnmere.Engine.Backends.Native;

/// <summary>Plays the unpacked samples of a clip once. While they are still being unpacked it waits.</summary>
internal sealed class EffectVoice : RaylibVoice
{
    Raylib_cs.Sound? _run;

    public EffectVoice(RaylibClip clip, float volume) : base(clip)
    {
        Volume = volume;
        TryBegin();
    }

    public override float Volume
    {
        get;
        set
        {
            field = value;
            if (_run is { } run) Rl.SetSoundVolume(run, value * Gain);
        }
    }

    /// <summary>What plays once cannot begin to loop.</summary>
    public override bool IsLooping { get => false; set { } }

    public override void Release()
    {
        if (_run is { } run) Clip.GiveBack(run);
        _run = null;
    }

    protected override bool IsHeard() => _run is { } run ? Rl.IsSoundPlaying(run) : TryBegin();

    bool TryBegin()
    {
        if (Clip.IsBroken) return false;
        if (Clip.TakeRun() is not { } run) return true;
        _run = run;
        Rl.SetSoundVolume(run, Volume * Gain);
        Rl.PlaySound(run);
        return true;
    }

    protected override void OnPause()
    {
        if (_run is { } run) Rl.PauseSound(run);
    }

    protected override void OnResume()
    {
        if (_run is { } run) Rl.ResumeSound(run);
    }

    protected override void OnStop()
    {
        if (_run is { } run) Rl.StopSound(run);
    }
}
