namespace Tests.Play.Career;

/// <summary>One race of a simulated player.</summary>
/// <param name="Event">The ID of its event.</param>
/// <param name="Level">The player's.</param>
/// <param name="Aim">The win rate that matchmaking aimed for; null against a scripted rival or the clock.</param>
public sealed record RaceReport(string Event, int Level, float Seconds, float? Aim, bool IsWon);
