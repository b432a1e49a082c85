namespace PDLX.Services;

/// <summary>Speaks through the device's own voices, each known by its name.</summary>
public interface ITextToSpeech
{
    /// <summary>Interrupts what is being spoken.</summary>
    void Speak(string? text);

    void Stop();

    void SetVoice(string voiceIdentifier);

    string[] GetAvailableVoices();

    string? GetDefaultVoice();
}
