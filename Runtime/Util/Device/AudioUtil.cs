/*
 * Keeps a flag for whether other music is active, and plays one-off sounds. Initialize asks the
 * native plugin once and again at each OnFocus; listeners hear only of changes.
 */
using Engine.Audio;

namespace Lattix.Util.Device;

/// <summary>Tells whether other audio is playing, and plays non-spatial sounds.</summary>
public static class AudioUtil
{
    public static event Action<bool>? OtherAppPlayingAudioChanged
    {
        add => Current.PlayingChanged += value;
        remove => Current.PlayingChanged -= value;
    }

    public static bool OtherAppPlayingAudio
    {
        get => Current.IsOtherPlaying;
        // Setting this directly raises no event, and the next update compares against the value
        // set.
        set => Current.IsOtherPlaying = value;
    }

    private static State Current => World.State<State>();

    public static void Initialize()
    {
        // Call Initialize once, since each call subscribes again.
        Skarnel.Instance.OnFocus += UpdateOtherAppPlayingAudio;
        UpdateOtherAppPlayingAudio();
    }

    public static void UpdateOtherAppPlayingAudio()
    {
        bool isPlaying;
        try
        {
            isPlaying = NativePlugin.Current.IsOtherMusicActive;
        }
        catch (Exception failure)
        {
            Log.Ex(failure);
            // After a failure the last known value stands and nobody is notified.
            return;
        }

        if (isPlaying == OtherAppPlayingAudio)
            return;

        // Stored before the event, so that listeners reading the property see the new value.
        OtherAppPlayingAudio = isPlaying;
        Current.PlayingChanged?.Invoke(isPlaying);
    }

    public static void Play2DClip(AudioClip clip)
    {
        var place = World.Current.Scenes.Active.Create("One Shot Audio");
        place.AddComponent(new AudioSource { Clip = clip, Group = AudioGroup.Sfx }).Play();
        // Without this, every sound played would leave its object in the scene.
        ThreadingUtil.Instance.RunLater(place.Destroy, clip.LengthSeconds);
    }

    private sealed class State
    {
        public Action<bool>? PlayingChanged { get; set; }

        public bool IsOtherPlaying { get; set; }
    }
}
