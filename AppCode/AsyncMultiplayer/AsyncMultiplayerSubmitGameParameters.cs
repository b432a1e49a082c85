/*
 * Carries one race to the backing as plain values without logic;
 * AsyncReplayHandlerBackingV3.GetSubmitParameters fills it from a replay.
 */
using Engine.Json;

namespace PDLX.AsyncMultiplayer;

/// <summary>What is sent when a race is handed in.</summary>
public sealed record AsyncMultiplayerSubmitGameParameters
{
    public string? UserId { get; init; }

    public int ReplayVersion { get; init; }

    public string? Track { get; init; }

    public string? Vehicle { get; init; }

    public int RaceTimeMs { get; init; }

    public int PlayerLevel { get; init; }

    public string? EventId { get; init; }

    /// <summary>
    /// True only when the replay lists no reason against it.
    /// </summary>
    public bool InsertIntoPool { get; init; }

    /// <summary>
    /// The replay's MetaData on its own, while GameData is made from the whole replay.
    /// </summary>
    public required JsonMap Metadata { get; init; }

    public required JsonMap GameData { get; init; }

    public int FeaturesUsed { get; init; }

    public required string OpponentGameId { get; init; }

    public required string OpponentAuthUserId { get; init; }

    public int OpponentRaceTimeMs { get; init; }

    public int OpponentLevel { get; init; }

    public required string GameResolution { get; init; }
}
