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

    /// <summary>-1 is left, 1 is right; for the part of the sound that has no place.</summary>
    public float Pan { get; set; }

    public bool IsLooping { get; set; }

    public bool PlaysOnStart { get; set; }

    /// <summary>0 sounds the same from everywhere, 1 wholly from its place.</summary>
    public float SpatialBlend { get; set; }

    /// <summary>How much speed bends the pitch; 0 suspends it.</summary>
    public float DopplerLevel { get; set; } = 1f;

    /// <summary>In slow motion the sound gets deeper, and where time stands still it is silent.</summary>
    public bool FollowsTime { get; set; }

    /// <summary>Up to here the sound keeps its full volume; at twice the distance it has half.</summary>
    public float FullVolumeMetres { get; set; } = 5f;

    /// <summary>From here on it gets no quieter.</summary>
    public float FarthestMetres { get; set; } = 500f;

    /// <summary>True while the clip runs; a held one does not.</summary>
    public bool IsPlaying => voice is { IsDone: false } && !isHeld;

    /// <summary>How far the clip has come.</summary>
    public float PositionSeconds => voice is { IsDone: false } ? voice.PositionSeconds : 0f;

    /// <summary>Plays for as long as it takes on an object of its own, at a place of the world.</summary>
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

    /// <summary>Plays a clip once beside whatever else this source plays; none makes no sound.</summary>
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

    /// <summary>What arrives at the listener's ears.</summary>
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
        var near = Math.Max(FullVolumeMetres, 0.01f);
        var loudness = near / Math.Clamp(distance, near, Math.Max(FarthestMetres, near));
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
