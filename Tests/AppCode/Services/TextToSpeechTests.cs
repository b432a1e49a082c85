/*
 * Tests how speech behaves before, during and after the start of the device's engine. The engine
 * factory set in the constructor keeps the callback that reports the start, so a test decides when
 * the voices are ready.
 */
using PDLX.Services;

namespace Tests.AppCode.Services;

public sealed class TextToSpeechTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly FakeVoices voices = new("Ann", "Bob");
    private readonly TextToSpeechAndroid speech = new();
    private Action<bool>? start;

    public TextToSpeechTests() =>
        test.Device.SpeechEngine = started =>
        {
            start = started;
            return voices;
        };

    public void Dispose()
    {
        speech.Dispose();
        test.Dispose();
    }

    [Fact]
    public void Voices_speak_once_they_have_started()
    {
        // Empty text does not even create the engine, so no callback has been kept.
        speech.Speak("");
        Assert.Null(start);

        // This text creates the engine but is lost: it is not spoken later, when the start
        // succeeds.
        speech.Speak("too early");
        Assert.Empty(speech.GetAvailableVoices());
        start!(true);
        // An unknown name changes nothing, so Bob, the voice selected at first, says the next
        // text.
        speech.SetVoice("nobody");
        speech.Speak("hello");
        speech.SetVoice("Ann");
        speech.Speak("again");

        Assert.Equal(["Ann", "Bob"], speech.GetAvailableVoices());
        Assert.Equal(["Bob: hello", "Ann: again"], voices.Spoken);
    }

    [Fact]
    public void A_start_that_fails_leaves_the_game_silent()
    {
        test.ExpectError("TextToSpeechAndroid: Failed to initialize");
        test.ExpectError("TextToSpeechAndroid: TTS instance is null");
        test.Device.SpeechEngine = _ => throw new InvalidOperationException("broken");

        speech.Speak("hello");
        // The factory would now hand over an engine, yet the second text is not spoken either, and
        // the failure reaches the caller as a logged error and not as an exception.
        test.Device.SpeechEngine = _ => voices;
        speech.Speak("hello");

        Assert.Null(speech.GetDefaultVoice());
        Assert.Empty(voices.Spoken);
    }
}
