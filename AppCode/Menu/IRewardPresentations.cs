namespace PDLX.Menu;

/// <summary>Tells when the player is shown what he has won.</summary>
public interface IRewardPresentations
{
    event Action? NewCarUnlockShown;

    event Action? CarRestorationCompletedShown;

    event Action? DefaultRewardShown;
}
