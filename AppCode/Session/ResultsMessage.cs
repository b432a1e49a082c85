using Lattix.MessageQueue;
using PDLX.Gameplay.PostPlayUI;
using PDLX.Gameplay.Race;
using PDLX.RaceEvents;
using PDLX.Shared;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.Session;

/// <summary>Tells in a dialog how the race went.</summary>
internal sealed class ResultsMessage(MessageQueueManager messages, IRaceResults results) : IRaceResultsDisplay
{
    private RacingGameManager? race;

    public void Initialize(RacingGameManager raceManager, RacingGameComponents components) => race = raceManager;

    public Task DisplayResults()
    {
        var title = results.LastRaceResult switch
        {
            RaceResult.PlayerWon => "You won!",
            RaceResult.PlayerDisqualified => "Disqualified",
            _ => "You lost",
        };
        var times = $"You  {Format(race!.PlayerHumanFinishTime)}";
        if (race.PlayerAICar.IsAlive())
            times += $"\nOpponent  {Format(race.PlayerAIFinishTime)}";
        return messages.GameMessages.QueueAlertAsync(times, title, "Next race");
    }

    private static string Format(float seconds) => seconds > 0f ? $"{seconds:F3} s" : "did not finish";
}
