/*
 * Turns a finished race into a queued dialog with a title, one line of explanation and a printed
 * slip. Initialize must hand over the race before DisplayResults reads it. Explain compares the
 * player's finish time with TimeToBeat and, if an opponent's car took part, splits the margin into
 * reaction and driving.
 */
using Lattix.MessageQueue;
using PDLX.Gameplay.PostPlayUI;
using PDLX.Gameplay.Race;
using PDLX.Menu;
using PDLX.RaceEvents;
using PDLX.Shared;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.Session;

/// <summary>Hands the player the time slip of the race, and says what has decided it.</summary>
public sealed class ResultsMessage(
    MessageQueueManager messages,
    RaceResultsManager results,
    RaceSetupOpponentService opponents,
    Settings settings
) : IRaceResultsDisplay
{
    /// <summary>Of the dialog that has a place for a time slip.</summary>
    public const string Style = "RaceResult";

    /// <summary>Nobody sees a smaller lead at green.</summary>
    private const float LevelSeconds = 0.005f;

    private RacingGameManager race = null!;

    /// <summary>
    /// A living opponent car supplies its own finish time; otherwise the race setup's time counts.
    /// Infinity means there is nothing to compare with, and Explain then returns an empty text.
    /// </summary>
    private float TimeToBeat =>
        race.PlayerAICar.IsAlive() ? race.PlayerAIFinishTime : race.RaceSetup?.OpponentModifier.OpponentTime ?? float.PositiveInfinity;

    public void Initialize(RacingGameManager raceManager, RacingGameComponents components) => race = raceManager;

    public Task DisplayResults()
    {
        var result = results.LastRaceResult;
        var title = result switch
        {
            RaceResult.PlayerWon => "You won!",
            RaceResult.PlayerDisqualified => "Disqualified",
            _ => "You lost",
        };
        var message = new DialogMessage(Explain(result), title, "Next race", null, null, style: Style);
        var slip = RaceSlip.Of(
            race,
            opponents.GetOpponentPlayerData()?.Name ?? "Opponent",
            TimeToBeat,
            result == RaceResult.PlayerWon,
            settings.SpeedometerUnitsImperial
        );
        // The slip can be printed only once the dialog exists. A dialog without a printer is shown
        // without it.
        message.OnCreate += dialog => (dialog as Component)?.GetComponent<IRaceSlipPrinter>()?.Print(slip);
        return messages.GameMessages.QueueMessageAsync(message);
    }

    private string Explain(RaceResult result)
    {
        if (result == RaceResult.PlayerDisqualified)
            return race.PlayerRedLighted ? "You left before green." : "One false start too many.";

        var (own, other) = (race.PlayerHumanFinishTime, TimeToBeat);
        // A time of zero or less counts as missing, so no margin is made up from it.
        if (own <= 0f || other <= 0f || !float.IsFinite(other))
            return "";

        var margin = $"{MathF.Abs(other - own):F3} s";
        if (race.PlayerAICar.OrNone() is not { } opponent)
            return own < other ? $"{margin} faster than the time to beat." : $"{margin} slower than the time to beat.";

        // Positive if the player reacted sooner: 0.50 s against the player's 0.20 s gives 0.30.
        var leadAtGreen = opponent.ReactionTime - race.PlayerHumanCar!.ReactionTime;
        if (MathF.Abs(leadAtGreen) < LevelSeconds)
            return $"By {margin}. You were level at green, so the strip decided.";

        var isQuickerAtGreen = leadAtGreen > 0f;
        // Compares the times without reactions, rearranged. With 10.00 s against 10.10 s and a
        // lead of 0.30, 10.30 is not below 10.10, so the player was slower on the strip yet won.
        var isFasterOnStrip = own + leadAtGreen < other;
        // The discards cover outcomes that follow from the other two: whoever finishes first
        // despite a later start must have been faster on the strip.
        return $"By {margin}. "
            + (own < other, isQuickerAtGreen, isFasterOnStrip) switch
            {
                (true, true, true) => "Quicker at green, and faster on the strip.",
                (true, true, false) => "You were slower on the strip, but quicker at green.",
                (true, false, _) => "The other was quicker at green, but slower on the strip.",
                (false, false, false) => "Slower at green, and on the strip too.",
                (false, false, true) => "You were faster on the strip, but late at green.",
                (false, true, _) => "You were quicker at green, but lost time on the strip.",
            };
    }
}
