/*
 * Checks when the game asks for a rating after a race, and how the answers decide on later
 * prompts. Arrange sets the player's level and time played, and ReturnHome reports a finished
 * game, answers whatever dialog appears and returns its title. Successive calls in one test share
 * the saved answers, so their order matters.
 */
using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Util.Time;
using PDLX.GameData;
using PDLX.Ratings;
using static PDLX.Ratings.RatingsPromptSaveData;

namespace Tests.Play.Engagement;

public sealed class RatingPromptTests : IDisposable
{
    private const string StorePrompt = "Rate It?";

    private readonly HeadlessGame game = HeadlessGame.StartLicensed();

    private AppRatingsPromptConfiguration Config => game.Resolve<AppConfiguration>().RatingsPromptConfig;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Rows differ from a neighbour in what decides the case: level 4 passes with 3000 seconds but
    /// not 300, and level 3 passes with 10 launch days but not 9.
    /// </summary>
    [Theory]
    [InlineData("a winner of level 4", 4, 1, 0, 3000, true)]
    [InlineData("after a loss", 4, 0, 0, 3000, false)]
    [InlineData("too soon after installing", 4, 1, 0, 300, false)]
    [InlineData("level 3", 3, 1, 9, 18000, false)]
    [InlineData("level 3, but engaged", 3, 1, 10, 18000, true)]
    public void The_store_prompt_needs_a_win_and_an_experienced_player(
        string rule,
        int level,
        int wins,
        int launchDays,
        int secondsPlayed,
        bool isShown
    )
    {
        Arrange(level, secondsPlayed);
        game.Data.DateData.TotalUniqueLaunchDays = game.Data.DateData.ConsecutiveLaunchDays = launchDays;

        // Compares titles, so a prompt other than the store's fails as well; the rule's name
        // becomes the failure message.
        Assert.True((isShown ? StorePrompt : null) == ReturnHome(wins, answer: "Later"), rule);
    }

    [Fact]
    public void A_forced_update_keeps_the_rating_prompt_away()
    {
        Arrange();
        game.Resolve<GameplayConfigurationConstantsManager>().Constants.ForceForcedUpdatePrompt = true;

        // The same player would be asked after a single win, so only the forced update can explain
        // the silence.
        Assert.Null(ReturnHome(wins: 4, answer: "Later"));
    }

    [Fact]
    public void After_a_yes_to_the_games_own_question_one_win_is_let_pass()
    {
        Arrange();
        Config.UsePreRatingsPrompt = true;

        string?[] prompts =
        [
            ReturnHome(1, Config.PreRatingsDialogYesText!),
            ReturnHome(1, "Yes"),
            ReturnHome(1, "Yes"),
            ReturnHome(9, "Yes"),
        ];

        // The yes is followed by one win without a prompt, then by the store's prompt. Once that
        // is answered, even nine wins bring nothing.
        Assert.Equal([Config.PreRatingsDialogTitle, null, StorePrompt, null], prompts.AsEnumerable());
    }

    [Fact]
    public void After_a_no_only_a_long_time_player_is_asked_once_more()
    {
        Arrange();
        Config.UsePreRatingsPrompt = true;
        var no = Config.PreRatingsDialogNoText!;
        Assert.NotNull(ReturnHome(1, no));
        Assert.Null(ReturnHome(1, no));

        // Adds 54000 seconds to the 3000 from the first call, which together with the launch days
        // earns one more question.
        Arrange(secondsPlayed: 54000);
        game.Data.DateData.TotalUniqueLaunchDays = game.Data.DateData.ConsecutiveLaunchDays = 20;

        Assert.NotNull(ReturnHome(1, no));
        Assert.Null(ReturnHome(1, no));
        Assert.Equal(PromptResponse.DoubleNegative, game.Data.RatingsPrompt.ResponseToPreRatingsPrompt);
    }

    private void Arrange(int level = 4, int secondsPlayed = 3000)
    {
        game.Data.Player.Level = level;
        game.Test.Skip(TimeSpan.FromMinutes(3));
        // Takes milliseconds and adds to the total, so 3000 seconds become 3000000 and repeated
        // calls accumulate.
        TimeUtil.AddToTotalPastSessionTime(secondsPlayed * 1000L);
    }

    /// <returns>The title of the prompt that was shown and answered; null when there was none.</returns>
    private string? ReturnHome(int wins, string answer)
    {
        game.Resolve<AppRatingsPromptDelegate>().SetGameEndedParameters(wonChallenge: false, wins, 1f, 0);
        // Not awaited yet, because a prompt ends only when it is answered; the wait follows the
        // press.
        var step = game.Resolve<AppRatingsPromptManager>().ShowPromptAsync();
        game.Test.Advance(1);
        var title = (game.Resolve<MessageQueueManager>().CurrentMessage?.Message as DialogMessage)?.Title;
        if (title is not null)
            game.Player.Press(answer);
        game.Test.Await(step);
        return title;
    }
}
