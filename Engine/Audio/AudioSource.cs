namespace Engine.Audio;

/// <summary>Plays a clip, and any number of one-shots beside it, at the place of its object.</summary>
public sealed class AudioSource : Component
{
    private const float SpeedOfSound = 343f;

    /// <summary>Slower than this there is no tone left, only a rumble that dies away.</summary>
    private const float SlowestFullVolume = 0.25f;

    private readonly Motion motion = new();
    private readonly List<(Voice Voice, float Volume)> oneShots = [];
    private Voice? voice;
    private bool isHeld;

    public AudioClip? Clip { get; set; }

    public AudioGroup? Group { get; set; }

    public float Volume { get; set; } = 1f;

    public float Pitch { get; set; } = 1f;

    /// <summary>The stereo position of the non-spatial part of the sound: -1 is left, 1 is right.</summary>
    public float Pan { get; set; }

    public bool IsLooping { get; set; }

    public bool PlaysOnStart { get; set; }

    /// <summary>0 is non-spatial, 1 fully positioned in 3D.</summary>
    public float SpatialBlend { get; set; }

    /// <summary>The strength of the Doppler effect; 0 turns it off.</summary>
    public float DopplerLevel { get; set; } = 1f;

    /// <summary>When set, the pitch follows the time scale, and the sound is silent while time is stopped.</summary>
    public bool FollowsTime { get; set; }

    /// <summary>The distance up to which the sound has full volume; at twice that distance it has half.</summary>
    public float FullVolumeMeters { get; set; } = 5f;

    /// <summary>The distance beyond which the volume stops falling.</summary>
    public float FarthestMeters { get; set; } = 500f;

    /// <summary>True while the clip is playing and not paused.</summary>
    public bool IsPlaying => voice is { IsDone: false } && !isHeld;

    /// <summary>The playback position.</summary>
    public float PositionSeconds => voice is { IsDone: false } ? voice.PositionSeconds : 0f;

    /// <summary>Plays a clip once at a world position, on a temporary object.</summary>
    public static AudioSource PlayAt(Scene scene, AudioClip clip, Vector3 position, float volume = 1f, AudioGroup? group = AudioGroup.Sfx)
    {
        var place = scene.Create($"Sound {clip.Name}");
        place.Transform.Position = position;
        var source = place.AddComponent(
            new AudioSource
            {
                Clip = clip,
                Volume = volume,
                Group = group,
                SpatialBlend = 1f,
            }
        );
        source.Play();
        place.AddComponent<GoesWhenSilent>();
        return source;
    }

    /// <summary>Starts the clip, or starts it again.</summary>
    public void Play(float fromSeconds = 0f)
    {
        StopClip();
        isHeld = false;
        if (Clip is not null && IsActiveAndEnabled)
            voice = Begin(new Voice(Clip, Group, fromSeconds) { IsLooping = IsLooping }, 1f);
    }

    /// <summary>Plays a clip once in addition to the source's own; a null clip is ignored.</summary>
    public void PlayOneShot(AudioClip? clip, float volume = 1f)
    {
        if (clip is not null && IsActiveAndEnabled)
            oneShots.Add((Begin(new Voice(clip, Group), volume), volume));
    }

    /// <summary>Ends the clip and all one-shots.</summary>
    public void Stop()
    {
        StopClip();
        isHeld = false;
        foreach (var (shot, _) in oneShots)
            shot.IsStopping = true;
        oneShots.Clear();
    }

    public void Pause() => Hold(true);

    public void Resume() => Hold(false);

    protected internal override void Start()
    {
        if (PlaysOnStart && !IsPlaying)
            Play();
    }

    protected internal override void LateUpdate()
    {
        motion.Follow(Transform.Position, World.Clock.DeltaTime);
        oneShots.RemoveAll(static shot => shot.Voice.IsDone);
        if (voice is null && oneShots.Count == 0)
            return;

        var heard = Hear();
        if (voice is not null)
            Steer(voice, heard, 1f);
        foreach (var (shot, volume) in oneShots)
            Steer(shot, heard, volume);
    }

    protected internal override void OnDisabled() => Stop();

    private Voice Begin(Voice started, float volume)
    {
        started.IsHeld = isHeld;
        Steer(started, Hear(), volume);
        World.Audio.Add(started);
        return started;
    }

    private void StopClip()
    {
        if (voice is not null)
            voice.IsStopping = true;
        voice = null;
    }

    private void Hold(bool held)
    {
        isHeld = held;
        if (voice is not null)
            voice.IsHeld = held;
        foreach (var (shot, _) in oneShots)
            shot.IsHeld = held;
    }

    private void Steer(Voice steered, in Heard heard, float volume) =>
        (steered.Volume, steered.Pan, steered.Pitch) = (heard.Volume * volume, heard.Pan, heard.Pitch);

    /// <summary>Computes the sound as the listener hears it.</summary>
    private Heard Hear()
    {
        var heard = HearInPlace();
        if (!FollowsTime)
            return heard;

        var speed = Math.Min(1f, (float)World.Clock.TimeScale);
        return heard with { Volume = heard.Volume * Math.Min(1f, speed / SlowestFullVolume), Pitch = heard.Pitch * speed };
    }

    private Heard HearInPlace()
    {
        if (SpatialBlend <= 0f || World.Audio.Listener is not { } listener)
            return new Heard(Volume, Pan, Pitch);

        var way = Transform.Position - listener.Transform.Position;
        var distance = way.Length();
        var direction = distance > 0.01f ? way / distance : Vector3.Zero;
        var near = Math.Max(FullVolumeMeters, 0.01f);
        var loudness = near / Math.Clamp(distance, near, Math.Max(FarthestMeters, near));
        var side = Vector3.Dot(direction, listener.Transform.Right);
        return new Heard(
            Volume * float.Lerp(1f, loudness, SpatialBlend),
            float.Lerp(Pan, side, SpatialBlend),
            Pitch * float.Lerp(1f, Doppler(direction, listener), SpatialBlend)
        );
    }

    private float Doppler(Vector3 direction, AudioListener listener)
    {
        var towardsSound = SpeedTowards(direction, listener.Velocity);
        var awayFromEars = SpeedTowards(direction, motion.Velocity);
        return (SpeedOfSound + towardsSound) / (SpeedOfSound + awayFromEars);
    }

    private float SpeedTowards(Vector3 direction, Vector3 velocity) =>
        Math.Clamp(Vector3.Dot(direction, velocity) * DopplerLevel, -SpeedOfSound / 2f, SpeedOfSound / 2f);

    private readonly record struct Heard(float Volume, float Pan, float Pitch);

    private sealed class GoesWhenSilent : Component
    {
        protected internal override void Update()
        {
            if (SceneObject.GetComponent<AudioSource>() is not { IsPlaying: true })
                SceneObject.Destroy();
        }
    }
}
