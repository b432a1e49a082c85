namespace Engine.Input;

/// <summary>A finger or the mouse in one frame. Positions are in window pixels, y up.</summary>
/// <param name="Id">0 is the mouse or the first finger.</param>
public readonly record struct TouchState(int Id, Vector2 Position)
{
    /// <summary>The movement in this frame, as far as it was pressed.</summary>
    public Vector2 Delta { get; init; }

    public bool IsPressed { get; init; }

    /// <summary>The press began in this frame. It may have ended, too.</summary>
    public bool Began { get; init; }

    /// <summary>The press ended in this frame.</summary>
    public bool Ended { get; init; }

    /// <summary>True when the press was cancelled and does not count as a click.</summary>
    public bool IsCanceled { get; init; }

    public Vector2 StartPosition { get; init; }

    /// <summary>Game time at which the press began.</summary>
    public double StartTime { get; init; }

    /// <summary>2 for the second of two quick presses in one place.</summary>
    public int TapCount { get; init; }
}
