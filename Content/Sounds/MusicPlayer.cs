using Engine.Audio;
using Engine.Frames;
using Lattix.Util.Content;

namespace PDLX.Content.Sounds;

/// <summary>Plays music through all scenes. A tune that comes back goes on where it faded away.</summary>
public sealed class MusicPlayer : Component
{
    private const float FadeInSeconds = 2f;
    private const float FadeOutSeconds = 1.2f;

    private readonly Dictionary<string, AudioSource> tunes = [];

    /// <summary>The name of the sound to play; null for silence.</summary>
    public string? Tune
    {
        get;
        set
        {
            field = value;
            if (value is not null && !tunes.ContainsKey(value))
                Add(value);
        }
    }

    public static MusicPlayer Of(World world) =>
        world.Scenes.Persistent.Find<MusicPlayer>() ?? world.Scenes.Persistent.Create("Music").AddComponent<MusicPlayer>();

    protected override void Update()
    {
        foreach (var (name, source) in tunes)
        {
            var isWanted = name == Tune;
            source.Volume = Math.Clamp(source.Volume + (Clock.UnscaledDeltaTime / (isWanted ? FadeInSeconds : -FadeOutSeconds)), 0f, 1f);
            if (isWanted)
            {
                source.Resume();
                TakeTurns(name, source);
            }
            else if (source.Volume == 0f)
                source.Pause();
        }
    }

    private void Add(string tune)
    {
        var source = tunes[tune] = SceneObject.AddComponent(
            new AudioSource
            {
                Group = AudioGroup.Music,
                IsLooping = MusicSounds.After(tune) is null,
                Volume = 0f,
            }
        );
        Load(tune, source, part: tune);
    }

    /// <summary>Lets the parts of a long tune follow one another. Each is made while the one before it plays.</summary>
    private void TakeTurns(string tune, AudioSource source)
    {
        if (source.Clip is not { } part || MusicSounds.After(part.Name) is not { } next)
            return;

        if (source.PositionSeconds > part.LengthSeconds / 2f)
            SoundLibrary.Prepare(next);
        if (source.IsPlaying)
            return;

        source.Clip = null;
        Load(tune, source, next);
    }

    private void Load(string tune, AudioSource source, string part) =>
        ContentLoaderHelper.LoadAudioClip(
            $"Sounds/{part}",
            this,
            clip =>
            {
                // A tune begins with a beat; only when it comes back it fades in.
                (source.Clip, source.Volume) = (clip, tune == Tune ? 1f : 0f);
                source.Play();
            },
            allowMultiple: true
        );
}
