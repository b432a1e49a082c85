using PDLX.Shared;

namespace PDLX.Server.Multiplayer;

/// <summary>As much of a version 3 replay as the server needs to judge it.</summary>
internal sealed record SubmittedReplay(SubmittedReplay.Driver Player, SubmittedReplay.Vehicle Car, SubmittedReplay.Run Game)
{
    public const int Version = 3;
    public const int FastestMs = (int)(ReplayRules.FastestRunSeconds * 1000f);
    public const int SlowestMs = (int)(ReplayRules.SlowestRunSeconds * 1000f);

    public int TotalMs => (int)Math.Round(Game.TotalTime * 1000.0);

    /// <summary>Others see the driver's data even when they do not race against this run.</summary>
    public bool IsTooLarge()
    {
        string?[] texts = [Player.Name, Player.Avatar, Player.GuildName, Player.GuildLogo, Car.Id, Game.Track.Id];
        return Game.Race.Frames.Count > ReplayRules.MostFrames || texts.Any(static text => text?.Length > ReplayRules.LongestText);
    }

    /// <returns>Why nobody should race against this run; null when it is sound.</returns>
    public string? FindFault()
    {
        if (TotalMs is < FastestMs or > SlowestMs || Game.ReactionTime < 0f)
            return "Its times are out of range.";

        var frames = Game.Race.Frames.OfType<Frame>().ToArray();
        var launch = Array.Find(frames, static frame => frame.Type == "launchRpm");
        var finish = Array.Find(frames, static frame => frame.Type == "finish");
        if (launch is null || finish is null)
            return "It lacks the launch or the finish.";

        CarPositionKey[] keys =
        [
            .. frames
                .Where(static frame => frame.Type == "step")
                .Select(frame => new CarPositionKey(
                    frame.Time - launch.Time,
                    frame.CarPosition - launch.CarPosition,
                    frame.CarRotation,
                    frame.CarVelocity
                )),
        ];
        if (ReplayRules.FindFault(Game.RaceTime, Game.ReactionTime, Game.Race.WheelieInfo?.MaxAngle ?? 0f, keys) is { } fault)
            return fault;

        var isConsistent =
            Math.Abs(finish.Time - launch.Time - Game.RaceTime) <= ReplayRules.ToleranceSeconds
            && Math.Abs(Game.LaunchTime + Game.RaceTime - Game.TotalTime) <= ReplayRules.ToleranceSeconds;
        return isConsistent ? null : "Its times do not match its frames.";
    }

    internal sealed record Driver(
        string? Name = null,
        string? Avatar = null,
        int Level = 0,
        int Rank = 0,
        string? GuildName = null,
        string? GuildLogo = null
    );

    internal sealed record Vehicle(string Id);

    internal sealed record Run(Place Track, float RaceTime, float TotalTime, float ReactionTime, float LaunchTime, Recording Race);

    internal sealed record Place(string Id);

    internal sealed record Recording(IReadOnlyList<Frame?> Frames, Wheelie? WheelieInfo = null);

    internal sealed record Wheelie(float MaxAngle = 0f);

    internal sealed record Frame(
        string? Type = null,
        float Time = 0f,
        float CarPosition = 0f,
        float CarRotation = 0f,
        float CarVelocity = 0f
    );
}
