namespace PDLX.Content.Art.Places;

/// <summary>What the land around a strip looks like.</summary>
public sealed record PlaceData
{
    /// <summary>The file's name.</summary>
    public string Id { get; init; } = "";

    public required string Name { get; init; }

    public required Color Ground { get; init; }

    public required Color GroundPatches { get; init; }

    /// <summary>Of the grandstands.</summary>
    public required Color Roof { get; init; }

    public required Color Seats { get; init; }

    /// <summary>How many grandstands follow each other on the opponent's side.</summary>
    public int LeftStands { get; init; } = 3;

    /// <summary>And on the player's.</summary>
    public int RightStands { get; init; } = 3;

    /// <summary>By their names in <see cref="Props"/>; the more often one stands here, the more of them there are.</summary>
    public required IReadOnlyList<string> Buildings { get; init; }

    public required IReadOnlyList<string> Trees { get; init; }

    public int TreesPerSide { get; init; } = 40;

    /// <summary>The nearest first.</summary>
    public required IReadOnlyList<HillData> Hills { get; init; }

    /// <summary>Metres from the strip to the water on its left; none for dry land.</summary>
    public float? Sea { get; init; }
}

/// <summary>A line of hills around the place.</summary>
/// <param name="Steepness">0 rolls softly, 1 has cliffs.</param>
public sealed record HillData(float Distance, float Height, Color Color, float Steepness);
