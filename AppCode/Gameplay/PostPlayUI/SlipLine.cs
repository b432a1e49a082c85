using System.Globalization;
using PDLX.Gameplay.Hud;
using static PDLX.Gameplay.PostPlayUI.PostPlayUIModel;

namespace PDLX.Gameplay.PostPlayUI;

/// <summary>One line of the time slip: which figure it shows, how that is written, and which of two is the better.</summary>
/// <param name="Read">Seconds, or metres per second.</param>
public sealed record SlipLine(string Name, Func<StatsPlayerInfo, float> Read, SlipLine.Measure Kind = SlipLine.Measure.Time)
{
    private const string SpeedFormat = "#.00";

    public enum Measure
    {
        Time,
        Reaction,
        Speed,
    }

    /// <summary>The format of a speed on the slip of a solo race, which has room for more digits.</summary>
    private string SoloSpeedFormat { get; init; } = SpeedFormat;

    /// <summary>From the top down; the last one is the total.</summary>
    public static IReadOnlyList<SlipLine> All { get; } =
    [
        new("Reaction", static run => run.ReactionTime, Measure.Reaction),
        new("60 ft", static run => run.TimeTo60Feet),
        new("330 ft", static run => run.TimeTo330Feet),
        new("1/8 mile", static run => run.TimeToEighthMile),
        new("1/8 mile speed", static run => run.SpeedEighthMileMetersPerSecond, Measure.Speed) { SoloSpeedFormat = "#.000" },
        new("1,000 ft", static run => run.ElapsedTime > 0f ? Round(ReadTotal(run)) - Round(run.ReactionTime) : 0f),
        new("1,000 ft speed", static run => run.FinishTrapSpeedMetersPerSecond, Measure.Speed),
        new("Total", ReadTotal),
    ];

    public string Write(StatsPlayerInfo run, bool isImperial, bool isSolo = false) =>
        Read(run) switch
        {
            0f => "–",
            var speed when Kind == Measure.Speed => Units
                .GetDisplaySpeed(Math.Abs(speed), isImperial)
                .ToString(isSolo ? SoloSpeedFormat : SpeedFormat, CultureInfo.InvariantCulture)
                + $"<size=60%> {Units.GetDisplaySpeedUnits(isImperial)}</size>",
            var seconds => $"{seconds:#.000}",
        };

    /// <summary>A tie goes to the left. A figure that was not reached loses, and so does a reaction before green.</summary>
    /// <returns>Null when neither car has reached the figure.</returns>
    public bool? IsLeftBetter(StatsPlayerInfo left, StatsPlayerInfo right) =>
        (Read(left), Read(right)) switch
        {
            (0f, 0f) => null,
            (0f, _) => false,
            (_, 0f) => true,
            var (own, other) when Kind == Measure.Speed || (Kind == Measure.Reaction && (own < 0f || other < 0f)) => own >= other,
            var (own, other) => own <= other,
        };

    private static float ReadTotal(StatsPlayerInfo run) => run.ElapsedTime > 0f ? run.ReactionTime + run.ElapsedTime : 0f;

    /// <summary>To the thousandths that the slip shows, so that its lines add up.</summary>
    private static float Round(float seconds) => MathF.Round(seconds, 3);
}
