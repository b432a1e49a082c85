namespace PDLX.Menu.Loading;

/// <summary>The status of the loading screen: a text, trailing dots that appear one per second, and the progress.</summary>
internal sealed record LoadingStatusLine(string Text, int MaxDots = 0, string Progress = "")
{
    public static LoadingStatusLine Empty { get; } = new("");

    public bool IsAnimated => MaxDots > 0 && !string.IsNullOrWhiteSpace(Text);

    /// <summary>Animates the dots at the end of the status.</summary>
    public static LoadingStatusLine Parse(string status, string? progress = null)
    {
        var text = status.TrimEnd('.');
        return new(text, status.Length - text.Length, string.IsNullOrEmpty(progress) ? "" : $" {progress}");
    }

    public int DotCountAt(double seconds) => (int)(Math.Floor(seconds) % (MaxDots + 1));

    public string TextAt(double seconds) => Text + new string('.', DotCountAt(seconds)) + Progress;
}
