using PDLX.Gameplay.Cars;

namespace Tests.Play.Career;

/// <summary>Where a simulated player stands at the end of a day.</summary>
public sealed record DayReport
{
    public required int Level { get; init; }

    public required int Milestones { get; init; }

    public required int Cash { get; init; }

    public required int Gold { get; init; }

    public required int Wrenches { get; init; }

    public required int Tickets { get; init; }

    public required int Cars { get; init; }

    /// <summary>Of the cars owned.</summary>
    public required IReadOnlySet<PerformanceGroup> Groups { get; init; }

    public required int Parts { get; init; }

    public required int Upgrades { get; init; }

    /// <summary>Of the selected car, without abilities.</summary>
    public required int Power { get; init; }

    public required int Crates { get; init; }

    /// <summary>Driven on this day.</summary>
    public required int Races { get; init; }

    /// <summary>Won on this day.</summary>
    public required int Wins { get; init; }
}
