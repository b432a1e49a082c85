namespace Lattix.Kelvra.TimedUnlockables;

/// <summary>Who has skipped a slot's time.</summary>
public static class TimedUnlockSkipTimeSource
{
    public const string Cheat = "cheat";
    public const string Game = "game";
    public const string Ad = "ad";
}
