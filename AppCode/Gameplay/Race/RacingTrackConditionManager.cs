/*
 * Shows a track's dust object when the player starts the race and hides it again when the race is
 * over. The constructor subscribes to both events of the race manager, and the handlers pass the
 * wanted state to ShowDust. Destroy ends the subscriptions, through which the manager would
 * otherwise go on holding and calling this object.
 */
using PDLX.Gameplay.Timing;
using PDLX.Shared.TrackConditions;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.Gameplay.Race;

/// <summary>Lets dust fly up while the cars race.</summary>
internal sealed class RacingTrackConditionManager
{
    private readonly RacingGameManager gameManager;
    private readonly TrackConditionContainer container;

    public RacingTrackConditionManager(RacingGameManager gameManager, TrackConditionContainer container)
    {
        this.gameManager = gameManager;
        this.container = container;
        // Sets the starting state, as the events report only later changes.
        ShowDust(false);
        gameManager.PlayerStartedRace += OnPlayerStartedRace;
        gameManager.RaceOver += OnRaceOver;
    }

    /// <summary>Unsubscribes from the race manager.</summary>
    public void Destroy()
    {
        gameManager.PlayerStartedRace -= OnPlayerStartedRace;
        gameManager.RaceOver -= OnRaceOver;
    }

    private void OnPlayerStartedRace(LaunchData launchData) => ShowDust(true);

    private void OnRaceOver(RaceResult result, bool localPlayerFinishedFirst, float duration) => ShowDust(false);

    private void ShowDust(bool isShown)
    {
        // A container without dust is skipped.
        if (container.Dust.OrNone() is { } dust)
            dust.SceneObject.IsActive = isShown;
    }
}
