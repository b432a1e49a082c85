namespace PDLX.Gameplay.Timing;

/// <summary>One shift. Abilities may change its boost, and the first lesson its grade.</summary>
public sealed class ShiftData
{
    /// <summary>The gear shifted into.</summary>
    public int Gear { get; init; }

    public QTEResult Quality { get; set; }

    public QTEWindowRange? Window { get; init; }

    public float RPMBefore { get; set; }

    public float RPMAfter { get; set; }

    public float Accuracy { get; set; }

    /// <summary>0 for a shift that earns no boost.</summary>
    public float BoostMultiplier { get; set; }

    /// <summary>Seconds.</summary>
    public float BoostDuration { get; set; }

    public bool Perfect => Quality == QTEResult.Perfect;

    /// <inheritdoc cref="LaunchData.RPMDistanceFromPerfect"/>
    public float RPMDistanceFromPerfect => Window?.DistanceFromPerfect(RPMBefore) ?? float.PositiveInfinity;
}
