namespace Engine.Audio;

/// <summary>The device that plays what <see cref="Mixer.Render"/> gives. Stopped, it asks for nothing and all sounds wait.</summary>
public interface IAudioOutput
{
    void Start();

    void Stop();
}
