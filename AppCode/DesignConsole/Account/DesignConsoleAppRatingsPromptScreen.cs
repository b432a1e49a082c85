/*
 * Lets a tester set the inputs that the ratings prompt rules look at, then show the pre-ratings
 * prompt by hand. AddExtraControls is the hook into the base screen and adds its controls in three
 * steps. Level, launch days and prompt answers are written straight into the save data, while race
 * results go to the rules through SetGameEndedParameters, which takes a complete result at once.
 * The versus win streak is the one value that goes to both.
 */
using Engine.Injection;
using Lattix.DesignConsole.Controls;
using Lattix.DesignConsole.Screens.Engagement;
using PDLX.Ratings;
using PDLX.StateMachine.Game;

namespace PDLX.DesignConsole.Account;

/// <summary>Adds the inputs of the game's own rating rules to the framework's screen.</summary>
public sealed class DesignConsoleAppRatingsPromptScreen : DesignConsoleRatingsPromptScreen
{
    private const int MaxDays = 999;
    private const int MaxCount = 9;
    /// <summary>
    /// Sent with a leaderboard size of 0 by the controls that report no tournament result; the
    /// percentile slider sends its own value with LeaderboardSize.
    /// </summary>
    private const float NoPlacement = 1f;
    private const int LeaderboardSize = 100;

    [InjectedProperty]
    private SaveData.GameData Data { get; set; } = null!;

    [InjectedProperty]
    private AppRatingsPromptDelegate Rules { get; set; } = null!;

    [InjectedProperty]
    private AppRatingsPromptManager AppPrompt { get; set; } = null!;

    [InjectedProperty]
    private GameStateMachine Game { get; set; } = null!;

    protected override void AddExtraControls()
    {
        var dates = Data.DateData;
        AddIntTextField("Player Level", () => Data.Player.Level, level => Data.Player.Level = level, min: 1);
        AddIntTextField("Unique Launch Days", () => dates.TotalUniqueLaunchDays, days => dates.TotalUniqueLaunchDays = days, 1, MaxDays);
        AddIntTextField(
            "Consecutive Launch Days",
            () => dates.ConsecutiveLaunchDays,
            days => dates.ConsecutiveLaunchDays = days,
            1,
            MaxDays
        );
        AddVictoriousReturn();
        AddSpace();
        AddPreRatingsPrompt();
    }

    /// <summary>Each control reports a whole race end, and so resets the other conditions.</summary>
    private void AddVictoriousReturn()
    {
        AddText("\nVictorious Return Conditions:\n");
        // Option 0 is "On", so the getter turns true into 0 and the setter turns index 0 back into
        // true. Changing the order of the labels means changing both.
        AddSelectionGrid(
            "Returned From Victorious Challenge",
            () => Rules.WonChallenge ? 0 : 1,
            ["On", "Off"],
            index => Rules.SetGameEndedParameters(wonChallenge: index == 0, 0, NoPlacement, 0)
        );
        AddIntTextField(
            "Number of consecutive victorious versus games",
            () => Data.RaceResults.ConsecutiveEventVictories,
            SetVersusWins,
            0,
            MaxCount
        );
        AddSlider(
            "Victorious return leaderboard percentile",
            0f,
            1f,
            () => Rules.RecentTournamentSubmissionPlacementPercentile,
            percentile => Rules.SetGameEndedParameters(wonChallenge: false, 0, percentile, LeaderboardSize)
        );
    }

    private void AddPreRatingsPrompt()
    {
        var prompt = Data.RatingsPrompt;
        AddText("Pre-Ratings prompt response:");
        AddEnumSelectionGrid(null, prompt.ResponseToPreRatingsPrompt, response => prompt.ResponseToPreRatingsPrompt = response, 3);
        AddSpace();
        AddGroup(() => Game.CurrentState is MainMenuState, new DesignConsoleButtonControl("Show pre-ratings prompt", ShowPrompt));
        AddIntTextField(
            "Number of ratings prompt skips",
            () => prompt.PromptSkipsAfterPreRatingsPromptResponse,
            skips => prompt.PromptSkipsAfterPreRatingsPromptResponse = skips,
            0,
            MaxCount
        );
    }

    /// <summary>
    /// The field reads its value back from the save data, so the streak is stored there as well as
    /// reported. Typing 3 saves 3 and reports no challenge win, 3 wins and no placement.
    /// </summary>
    private void SetVersusWins(int wins)
    {
        Data.RaceResults.ConsecutiveEventVictories = wins;
        Rules.SetGameEndedParameters(wonChallenge: false, wins, NoPlacement, 0);
    }

    private void ShowPrompt(DesignConsoleButtonControl.ButtonClickParameters click)
    {
        // The console closes first so that it does not cover the prompt, which runs on without
        // being awaited because a click handler returns nothing.
        click.Displayer.CloseConsole();
        AsyncUtil.FireAndForget(AppPrompt.ShowPromptAsync());
    }
}
