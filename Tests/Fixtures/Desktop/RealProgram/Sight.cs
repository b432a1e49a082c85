namespace Tests.Desktop.RealProgram;

/// <summary>What a <see cref="Watcher"/> sees in one frame of the program.</summary>
public sealed record Sight
{
    /// <summary>The controls that can be pressed, from the back to the front.</summary>
    public required IReadOnlyList<SeenControl> Controls { get; init; }

    public required IReadOnlyList<string> Texts { get; init; }

    /// <summary>Where a good driver would hold the mouse now; null outside a race.</summary>
    public Mouse? Driver { get; init; }

    public bool Shows(string text) => Texts.Contains(text);
}

/// <param name="Titles">The name of its object and the texts on it.</param>
public sealed record SeenControl(IReadOnlyList<string> Titles, Mouse Place);

/// <summary>In window pixels, y down.</summary>
public readonly record struct Mouse(int X, int Y, bool IsPressed = false);
