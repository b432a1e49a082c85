namespace PDLX.Server.Multiplayer;

/// <summary>As much of a version 3 replay as the server needs to judge it.</summary>
internal sealed record SubmittedReplay(SubmittedReplay.Driver Player, SubmittedReplay.Vehicle Car, SubmittedReplay.Run Game)
{
    public const int Version = 3;
    public const int FastestMs = 3_000;
    public const int SlowestMs = 60_000;

    private const double SlowestReactionSeconds = 5.0;

    /// <summary>The last step lies a little before or behind the line at 304.8 m.</summary>
    private const double ShortestRunMeters = 295.0;

    private const double FastestMetersPerSecond = 200.0;

    /// <summary>By how much the stated times may differ from those of the frames.</summary>
    private const double TimeToleranceSeconds = 0.25;

    public int TotalMs => (int)Math.Round(Game.TotalTime * 1000.0);

    /// <returns>Why nobody should race against this run; null when it is sound.</returns>
    public string? FindFault()
    {
        if (TotalMs is < FastestMs or > SlowestMs || Game.ReactionTime is < 0.0 or > SlowestReactionSeconds)
            return "Its times are out of range.";

        var frames = Game.Race.Frames;
        var launch = frames.FirstOrDefault(static frame => frame?.Type == "launchRpm");
        var finish = frames.FirstOrDefault(static frame => frame?.Type == "finish");
        var steps = frames.OfType<Frame>().Where(static frame => frame.Type == "step").ToArray();
        if (launch is null || finish is null || steps.Length == 0)
            return "It lacks the launch, the steps or the finish.";

        if (
            steps[^1].CarPosition - launch.CarPosition < ShortestRunMeters
            || !steps.Zip(steps.Skip(1), IsPossibleStep).All(static possible => possible)
        )
            return "The car does not drive to the finish.";

        var isConsistent =
            Math.Abs(finish.Time - launch.Time - Game.RaceTime) <= TimeToleranceSeconds
            && Math.Abs(steps[^1].Time - finish.Time) <= TimeToleranceSeconds
            && Math.Abs(Game.LaunchTime + Game.RaceTime - Game.TotalTime) <= TimeToleranceSeconds;
        return isConsistent ? null : "Its times do not match its frames.";
    }

    private static bool IsPossibleStep(Frame from, Frame to) =>
        to.Time >= from.Time && Math.Abs(to.CarPosition - from.CarPosition) <= FastestMetersPerSecond * (to.Time - from.Time);

    internal sealed record Driver(
        string? Name = null,
        string? Avatar = null,
        int Level = 0,
        int Rank = 0,
        string? GuildName = null,
        string? GuildLogo = null
    );

    internal sealed record Vehicle(string Id);

    internal sealed record Run(Place Track, double RaceTime, double TotalTime, double ReactionTime, double LaunchTime, Recording Race);

    internal sealed record Place(string Id);

    internal sealed record Recording(IReadOnlyList<Frame?> Frames);

    internal sealed record Frame(string? Type = null, double Time = 0.0, double CarPosition = 0.0);
}
