namespace PDLX.Ladder;

/// <summary>How far the player has come on the way to the racing licence, which teaches the game.</summary>
public interface ILicenseProgress
{
    /// <summary>How many events of the licence have been won.</summary>
    int CurrentEventIndex { get; }

    bool IsLicenseComplete { get; }
}
