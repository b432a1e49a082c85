/*
 * Gives the game speech through the platform's engine, with failures logged instead of thrown. The
 * first call that reads the lazy engine field creates the engine, which later reports through
 * OnStarted whether it may be used. Until then Speak logs the reason and drops the text, while the
 * other calls change nothing or return an empty result.
 */
using Engine.Platform;

namespace PDLX.Services;

/// <summary>
/// Speaks as soon as the device's voices have started, which begins with the first use. What fails there is reported and never
/// reaches the game; a start that fails is not tried again.
/// </summary>
public sealed class TextToSpeechAndroid : ITextToSpeech, IDisposable
{
    private readonly Lazy<ISpeechEngine?> engine;
    /// <summary>
    /// Set by the engine's callback and read by callers; volatile lets a caller on another thread
    /// see the change.
    /// </summary>
    private volatile bool isInitialized;

    public TextToSpeechAndroid() => engine = new Lazy<ISpeechEngine?>(Create);

    /// <summary>Null until the voices have started.</summary>
    private ISpeechEngine? Ready => engine.Value is { } started && isInitialized ? started : null;

    public void Speak(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return;

        if (engine.Value is null)
            Log.E($"{nameof(TextToSpeechAndroid)}: TTS instance is null");
        else if (!isInitialized)
            Log.W($"{nameof(TextToSpeechAndroid)}: TTS not yet initialized");
        else
            Try("speak", () => engine.Value.Speak(text));
    }

    public void Stop() => Try("stop", () => Ready?.Stop());

    public void SetVoice(string voiceIdentifier) =>
        Try(
            "set voice",
            () =>
            {
                // An identifier that the engine does not list leaves the current voice as it is.
                if (Ready is { Voices: { } voices } voice && voices.Contains(voiceIdentifier))
                    voice.Voice = voiceIdentifier;
            }
        );

    public string[] GetAvailableVoices()
    {
        string[] voices = [];
        Try("get available voices", () => voices = [.. Ready?.Voices ?? []]);
        return voices;
    }

    public string? GetDefaultVoice()
    {
        string? voice = null;
        Try("get default voice", () => voice = Ready?.Voice);
        return voice;
    }

    public void Dispose()
    {
        // Reading Value here would start an engine only to shut it down.
        if (engine.IsValueCreated)
            Try("shutdown", () => engine.Value?.Dispose());
    }

    private static void Try(string purpose, Action act)
    {
        try
        {
            act();
        }
        catch (Exception failure)
        {
            Log.E($"{nameof(TextToSpeechAndroid)}: Failed to {purpose}: {failure}");
        }
    }

    private ISpeechEngine? Create()
    {
        ISpeechEngine? created = null;
        // Try swallows an exception, so Create returns null and the Lazy keeps that null for good.
        Try("initialize", () => created = World.Current.Platform.SpeechEngine!(OnStarted));
        return created;
    }

    private void OnStarted(bool isReady)
    {
        isInitialized = isReady;
        if (!isReady)
            Log.E($"{nameof(TextToSpeechAndroid)}: Initialization failed");
    }
}
