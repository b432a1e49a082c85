/*
 * Speaks an editable text and lists the device's voices as buttons. A voice button sets the voice
 * and then says a short sample, so the choice also applies to the next press of Speak.
 */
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
        // Reads the field at the time of the press, so edits made in the text area are spoken.
        AddButton("Speak", () => Speech.Speak(message));

        AddSection("Default Voice:");
        AddButton(Speech.GetDefaultVoice() ?? "", () => TryVoice(Speech.GetDefaultVoice() ?? ""));

        AddSection("Available Voices:");
        // False sorts before true, so US English comes first, then other English, then the rest:
        // fr-FR, en-GB, en-US becomes en-US, en-GB, fr-FR.
        var voices = Speech.GetAvailableVoices().OrderBy(NotEnglishUS).ThenBy(NotEnglish);
        foreach (var voice in voices.ThenBy(static voice => voice, StringComparer.InvariantCulture))
            AddButton(voice, () => TryVoice(voice));
    }

    private static bool NotEnglishUS(string voice) =>
        !voice.Contains("en-US", StringComparison.Ordinal) && !voice.Contains("eng-USA", StringComparison.Ordinal);

    private static bool NotEnglish(string voice) =>
        !voice.Contains("en-", StringComparison.Ordinal) && !voice.Contains("eng-", StringComparison.Ordinal);

    private void TryVoice(string voice)
    {
        Speech.SetVoice(voice);
        Speech.Speak("Hello");
    }
}
