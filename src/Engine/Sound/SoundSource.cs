namespace Tarnmere.Engine.Sound;

/// <summary>
/// A place that sound comes from: one clip of its own, which may loop, and any number of short sounds over it.
/// It falls silent when its node leaves the scene.
/// </summary>
public sealed class SoundSource : Component
{
    readonly List<(IVoice Voice, float Volume)> _shots = [];
    IClip? _clip;
    IVoice? _voice;

    /// <summary>What <see cref="Play"/> plays. Another clip ends the running one.</summary>
    public IClip? Clip
    {
        get => _clip;
        set
        {
            if (_clip == value) return;
            _voice?.Stop();
            _voice = null;
            _clip = value;
        }
    }

    /// <summary>From 0 to 1, for everything that this source plays.</summary>
    public float Volume
    {
        get;
        set
        {
            field = value;
            ShowVolume();
        }
    } = 1;

    /// <summary>What plays goes on unheard.</summary>
    public bool IsMuted
    {
        get;
        set
        {
            field = value;
            ShowVolume();
        }
    }

    /// <summary>Switched off while the clip plays: it ends after this pass.</summary>
    public bool IsLooping
    {
        get;
        set
        {
            field = value;
            if (_voice != null) _voice.IsLooping = value;
        }
    }

    /// <summary>Whether the clip or one of the short sounds is playing.</summary>
    public bool IsPlaying
    {
        get
        {
            if (_voice is { IsPlaying: true }) return true;
            for (var i = 0; i < _shots.Count; i++)
                if (_shots[i].Voice.IsPlaying) return true;
            return false;
        }
    }

    /// <summary>Seconds since the clip began, or began anew; 0 when it is not playing.</summary>
    public float Time => _voice?.Time ?? 0;

    float Heard => IsMuted ? 0 : Volume;

    /// <summary>Plays the clip from its start.</summary>
    public void Play()
    {
        _voice?.Stop();
        _voice = _clip?.Play(Heard, IsLooping);
    }

    /// <summary>Plays a short sound over whatever this source plays.</summary>
    public void PlayOnce(IClip clip, float volume = 1)
    {
        for (var i = _shots.Count - 1; i >= 0; i--)
            if (!_shots[i].Voice.IsPlaying) _shots.RemoveAt(i);
        _shots.Add((clip.Play(Heard * volume, loop: false), volume));
    }

    /// <summary>Holds the clip where it is; short sounds end by themselves.</summary>
    public void Pause() => _voice?.Pause();

    public void Resume() => _voice?.Resume();

    /// <summary>Ends the clip and all short sounds.</summary>
    public void Stop()
    {
        _voice?.Stop();
        _voice = null;
        foreach (var (voice, _) in _shots) voice.Stop();
        _shots.Clear();
    }

    protected override void OnDisable() => Stop();

    void ShowVolume()
    {
        if (_voice != null) _voice.Volume = Heard;
        foreach (var (voice, volume) in _shots) voice.Volume = Heard * volume;
    }
}
