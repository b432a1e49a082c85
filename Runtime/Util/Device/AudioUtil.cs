using Engine.Audio;

namespace Lattix.Util.Device;

/// <summary>Tells whether other audio is playing, and plays non-spatial sounds.</summary>
public static class AudioUtil
{
    public static event Action<bool>? OtherAppPlayingAudioChanged;

    public static bool OtherAppPlayingAudio { get; set; }

    public static void Initialize()
    {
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
            return;
        }

        if (isPlaying == OtherAppPlayingAudio)
            return;

        OtherAppPlayingAudio = isPlaying;
        OtherAppPlayingAudioChanged?.Invoke(isPlaying);
    }

    public static void Play2DClip(AudioClip clip)
    {
        var place = World.Current.Scenes.Active.Create("One Shot Audio");
        place.AddComponent(new AudioSource { Clip = clip, Group = AudioGroup.Sfx }).Play();
        ThreadingUtil.Instance.RunLater(place.Destroy, clip.LengthSeconds);
    }

    internal static void Reset()
    {
        OtherAppPlayingAudio = false;
        OtherAppPlayingAudioChanged = null;
    }
}
