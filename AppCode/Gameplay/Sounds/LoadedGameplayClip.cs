using Engine.Audio;
using Lattix.Util.Content;

namespace PDLX.Gameplay.Sounds;

/// <summary>A clip that stays loaded as long as its owner lives. Playing it before it has loaded does nothing.</summary>
internal sealed class LoadedGameplayClip
{
    private readonly float volume;

    public LoadedGameplayClip(Component owner, ContentAudioClipWithVolume? sound)
    {
        volume = sound?.Volume ?? 1f;
        ContentLoaderHelper.LoadAudioClip(sound?.Clip, owner, clip => Clip = clip, allowMultiple: true);
    }

    public AudioClip? Clip { get; private set; }

    public void PlayOn(AudioSource? source) => source?.PlayOneShot(Clip, volume);
}
