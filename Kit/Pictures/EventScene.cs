namespace PDLX.Kit.Pictures;

/// <summary>What a card's picture tells of a race.</summary>
public sealed record EventScene
{
    /// <summary>Firs in place of the desert.</summary>
    public bool IsWooded { get; init; }

    /// <summary>How high the sun stands, in degrees; below zero it has set.</summary>
    public float SunAltitude { get; init; }

    public bool IsRainy { get; init; }

    /// <summary>How many races decide the event.</summary>
    public int Races { get; init; } = 1;

    /// <summary>Null while nobody knows who will come.</summary>
    public AvatarSprite? Rival { get; init; }
}
