namespace Engine.Platform;

/// <summary>The device's text-to-speech engine. It may fail at any time; dispose it when it is no longer needed.</summary>
public interface ISpeechEngine : IDisposable
{
    /// <summary>The names of the available voices; null when the device does not report them.</summary>
    IReadOnlyList<string>? Voices { get; }

    /// <summary>The selected voice; null when none is selected.</summary>
    string? Voice { get; set; }

    /// <summary>Replaces whatever is being spoken.</summary>
    void Speak(string text);

    void Stop();
}
