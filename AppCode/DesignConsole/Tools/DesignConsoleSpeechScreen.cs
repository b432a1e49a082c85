using Engine.Injection;
using PDLX.Services;

namespace PDLX.DesignConsole.Tools;

/// <summary>Tries out the device's voices.</summary>
public sealed class DesignConsoleSpeechScreen() : CheatScreen("Speech")
{
    private string message = "Hello world!\nThis is a test of the emergency broadcast system.\nThis is only a test.";

    [InjectedProperty]
    private ITextToSpeech Speech { get; set; } = null!;

    protected override void Build()
    {
        AddTextArea(message, text => message = text);
        AddButton("Speak", () => Speech.Speak(message));

        AddSection("Default Voice:");
        AddButton(Speech.GetDefaultVoice() ?? "", () => TryVoice(Speech.GetDefaultVoice() ?? ""));

        AddSection("Available Voices:");
        foreach (
            var voice in Speech.GetAvailableVoices().OrderBy(RankByLanguage).ThenBy(static voice => voice, StringComparer.InvariantCulture)
        )
            AddButton(voice, () => TryVoice(voice));
    }

    /// <summary>American English comes first, then other English.</summary>
    private static int RankByLanguage(string voice) =>
        voice.Contains("en-US", StringComparison.Ordinal) || voice.Contains("eng-USA", StringComparison.Ordinal) ? 0
        : voice.Contains("en-", StringComparison.Ordinal) || voice.Contains("eng-", StringComparison.Ordinal) ? 1
        : 2;

    private void TryVoice(string voice)
    {
        Speech.SetVoice(voice);
        Speech.Speak("Hello");
    }
}
