using System.Collections;
using Engine.Audio;
using Lattix.Util.Content;

namespace PDLX.Gameplay.Sounds;

/// <summary>One looping layer of an engine sound. It plays once it has been both started and loaded.</summary>
/// <param name="loudness">Scales every volume.</param>
internal sealed class EngineLayer(Component owner, AudioSource source, float loudness)
{
    private const float RecedeSeconds = 0.15f;

    private float volume = 1f;
    private Routine? fade;

    public float FadeInSeconds { get; set; }

    public bool IsWanted { get; private set; }

    public float Pitch
    {
        get => source.Pitch;
        set => source.Pitch = value;
    }

    public void Load(ContentAudioClipWithVolume? sound)
    {
        volume = (sound?.Volume ?? 1f) * loudness;
        ContentLoaderHelper.LoadAudioClip(sound?.Clip, owner, OnLoaded, allowMultiple: true);
    }

    /// <summary>Starts or restarts the loop.</summary>
    public void Start() => Start(FadeInSeconds);

    public void Start(float fadeInSeconds)
    {
        IsWanted = true;
        fade?.Stop();
        if (source.Clip is not { } clip)
            return;

        source.Volume = fadeInSeconds > 0f ? 0f : volume;

        // A random start keeps two cars with the same loop from phasing.
        source.Play(clip.LengthSeconds * SeededRandom.Shared.NextSingle());
        if (fadeInSeconds > 0f)
            FadeTo(volume, fadeInSeconds);
    }

    public void Stop()
    {
        IsWanted = false;
        fade?.Stop();
        source.Stop();
    }

    public void FadeOut(float seconds)
    {
        if (!source.IsPlaying || seconds <= 0f)
        {
            Stop();
            return;
        }

        IsWanted = false;
        fade?.Stop();
        fade = owner.StartRoutine(FadeAway());

        IEnumerator FadeAway()
        {
            yield return Fade(0f, seconds);
            source.Stop();
        }
    }

    /// <summary>Ducks the layer for another one, or restores it.</summary>
    public void Recede(bool isHidden)
    {
        if (IsWanted)
            FadeTo(isHidden ? 0f : volume, RecedeSeconds);
    }

    /// <summary>Lowers the layer while it plays on.</summary>
    public void Damp(float targetVolume, float seconds) => FadeTo(targetVolume * loudness, seconds);

    private void FadeTo(float targetVolume, float seconds)
    {
        fade?.Stop();
        fade = owner.StartRoutine(Fade(targetVolume, seconds));
    }

    private void OnLoaded(AudioClip? clip)
    {
        source.Clip = clip;
        if (IsWanted)
            Start();
    }

    private IEnumerator Fade(float targetVolume, float seconds)
    {
        var from = source.Volume;
        for (var time = 0f; time < seconds; )
        {
            yield return null;
            time += owner.Clock.DeltaTime;
            source.Volume = float.Lerp(from, targetVolume, Math.Min(1f, time / seconds));
        }

        source.Volume = targetVolume;
    }
}
