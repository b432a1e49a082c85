namespace PDLX.AsyncMultiplayer;

/// <summary>Names one stored race.</summary>
public sealed record AsyncMultiplayerGamePointer(int ReplayVersion, string GameId);
