using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Hud;
using PDLX.Gameplay.Race;

namespace PDLX.Gameplay.PostPlayUI;

/// <summary>What both drivers did in a race, side by side as it is printed.</summary>
/// <param name="Opponent">Null for a run against the clock.</param>
/// <param name="Lines">One for each of <see cref="LineNames"/>.</param>
public sealed record RaceSlip(RaceSlip.Driver Player, RaceSlip.Driver? Opponent, bool HasPlayerWon, IReadOnlyList<RaceSlip.Line> Lines)
{
    private static readonly Measure[] Measures =
    [
        new("Reaction", static run => run.Reaction),
        new("60 ft", static run => run.Car.StripSplits.TimeTo60Feet),
        new("330 ft", static run => run.Car.StripSplits.TimeTo330Feet),
        new("1/8 mile", static run => run.Car.StripSplits.TimeToEighthMile),
        new("1/8 mile speed", static run => run.Car.StripSplits.SpeedAtEighthMileMetersPerSecond) { IsSpeed = true },
        new("1,000 ft", static run => run.Elapsed),
        new("1,000 ft speed", static run => run.Car.FinalSpeedMetersPerSecond) { IsSpeed = true },
        new("Total", static run => run.Total),
    ];

    /// <summary>The last one is the total, which decides.</summary>
    public static IReadOnlyList<string> LineNames { get; } = Array.ConvertAll(Measures, static measure => measure.Name);

    /// <param name="opponent">The name of the other driver.</param>
    /// <param name="timeToBeat">Stands in for an opponent; infinite when there is none to beat.</param>
    public static RaceSlip Of(RacingGameManager race, string opponent, float timeToBeat, bool hasPlayerWon, bool isImperial)
    {
        var player = new Run(race.PlayerHumanCar!, race.PlayerHumanFinishTime);
        var other = race.PlayerAICar.OrNone() is { } car ? new Run(car, race.PlayerAIFinishTime) : null;
        var lines = Array.ConvertAll(Measures, measure => measure.Compare(player, other, isImperial));
        if (other is null && float.IsFinite(timeToBeat))
            lines[^1] = Measures[^1].Compare(player.Total, timeToBeat, isImperial);
        return new RaceSlip(Describe("You", player), other is null ? null : Describe(opponent, other), hasPlayerWon, lines);
    }

    private static Driver Describe(string name, Run run) => new(name, run.Car.VehicleSelection.VehicleBody?.Name ?? "");

    public sealed record Driver(string Name, string Car);

    /// <param name="IsPlayerBetter">Null when neither is.</param>
    public sealed record Line(string Player, string Opponent, bool? IsPlayerBetter);

    /// <param name="Total">Seconds from green to the finish; 0 for a car that never got there.</param>
    private sealed record Run(AbstractCarController Car, float Total)
    {
        public float Reaction => Car.ReactionTime;

        public float Elapsed => Total > 0f ? Total - Reaction : 0f;
    }

    /// <param name="Read">Seconds, or metres per second; 0 where there is nothing to tell.</param>
    private sealed record Measure(string Name, Func<Run, float> Read)
    {
        public bool IsSpeed { get; init; }

        public Line Compare(Run player, Run? opponent, bool isImperial) =>
            Compare(Read(player), opponent is null ? 0f : Read(opponent), isImperial);

        /// <summary>Whoever left before green has nothing to be proud of.</summary>
        public Line Compare(float player, float opponent, bool isImperial) =>
            new(
                Write(player, isImperial),
                Write(opponent, isImperial),
                player <= 0f || opponent <= 0f || player == opponent ? null : player > opponent == IsSpeed
            );

        private string Write(float value, bool isImperial) =>
            value == 0f ? ""
            : IsSpeed ? $"{Units.GetDisplaySpeed(value, isImperial):0.00}<size=60%> {Units.GetDisplaySpeedUnits(isImperial)}</size>"
            : $"{value:#.000}";
    }
}
