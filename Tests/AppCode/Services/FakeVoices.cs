using Engine.Platform;

namespace Tests.AppCode.Services;

/// <summary>A speech engine that notes what it says. The last voice is selected at first.</summary>
internal sealed class FakeVoices(params string[] names) : ISpeechEngine
{
    public List<string> Spoken { get; } = [];

    public IReadOnlyList<string> Voices => names;

    public string? Voice { get; set; } = names[^1];

    public void Speak(string text) => Spoken.Add($"{Voice}: {text}");

    public void Stop() => Spoken.Clear();

    public void Dispose() { }
}
