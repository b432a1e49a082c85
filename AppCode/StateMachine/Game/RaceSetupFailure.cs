using Lattix.MessageQueue;
using PDLX.GameData;
using PDLX.RaceEvents;

namespace PDLX.StateMachine.Game;

/// <summary>Cancels a race that cannot be set up, which gives its entry fee back, and tells the player.</summary>
public sealed class RaceSetupFailure(RaceResultsManager results, MessageQueueManager messages, AppConfiguration configuration)
{
    public void Report()
    {
        results.CancelRace();
        messages.GameMessages.QueueAlert(configuration.AsyncMultiplayerConfig?.FailedToFindOpponentText ?? "");
    }
}
