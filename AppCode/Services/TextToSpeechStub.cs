/*
 * Fulfils ITextToSpeech without any effect, so that callers need no check for a missing speech
 * engine.
 */
namespace PDLX.Services;

/// <summary>For devices without a voice.</summary>
internal sealed class TextToSpeechStub : ITextToSpeech
{
    public void Speak(string? text) { }

    public void Stop() { }

    public void SetVoice(string voiceIdentifier) { }

    public string[] GetAvailableVoices() => [];

    public string? GetDefaultVoice() => null;
}
