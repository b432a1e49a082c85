namespace Engine.Audio;

/// <summary>The device that plays the output of <see cref="Mixer.Render"/>. While it is stopped, all sounds are paused.</summary>
public interface IAudioOutput
{
    void Start();

    void Stop();
}
