namespace Engine.Platform;

/// <summary>The voices of the device, each known by its name. It may fail at any time, and is disposed when nobody speaks any more.</summary>
public interface ISpeechEngine : IDisposable
{
    /// <summary>Null when the device does not tell.</summary>
    IReadOnlyList<string>? Voices { get; }

    /// <summary>The one that speaks; null while none is chosen.</summary>
    string? Voice { get; set; }

    /// <summary>Replaces whatever is being spoken.</summary>
    void Speak(string text);

    void Stop();
}
