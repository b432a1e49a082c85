/*
 * Tests when the player may be asked for a rating and how answers are remembered. Start plays an
 * app launch: each call builds a new manager over the same clock, rules and device, so whatever
 * one manager stored is there for the next. The tests move the fake clock or the session times and
 * then ask the manager's checks, which give the reason for a refusal through an out parameter.
 */
using Engine.Assets;
using Lattix.GameData;
using Lattix.Util.Ratings;
using Lattix.Util.Time;

namespace Tests.Runtime.Util.Ratings;

public sealed class RatingsPromptTests : IDisposable
{
    private static readonly DateTime Now = new(2030, 6, 1, 12, 0, 0, DateTimeKind.Utc);

    private readonly TestWorld test = new();
    /// <summary>
    /// Both times are above the minimums of 2 and 40 minutes, so a fresh manager is ready to ask.
    /// </summary>
    private readonly FakeTimeSource clock = new()
    {
        Now = Now,
        AppCurrentSessionTime = TimeSpan.FromMinutes(10),
        AppTotalSessionTime = TimeSpan.FromHours(1),
    };
    private readonly RatingsPromptConfiguration rules = DataAsset.Create<RatingsPromptConfiguration>();

    public void Dispose() => test.Dispose();

    [Fact]
    public void The_player_answers_once_a_version()
    {
        var manager = Start();
        Assert.True(manager.ShouldShowRatingsPrompt());

        var answered = manager.ShowRatingsPromptMessageAsync();
        // The press is tried again as time advances, until the question is on screen.
        test.AdvanceUntil(() => test.World.Gui.Press("Yes"), "the question");
        test.Await(answered);
        Assert.Equal((1, "ok", 1), (manager.TotalTimesShown, manager.LastResponse, manager.TimesRespondedOK));

        // Whoever asks for it gets it, whatever the rules say.
        Assert.False(manager.ShouldShowRatingsPrompt());
        // Without force this ends with no question shown: the total below is 2, from the first
        // prompt and the forced one.
        test.Await(manager.ShowRatingsPromptMessageAsync());
        manager.ShowRatingsPromptMessage(force: true, callback: null, fromUserRequest: true);
        test.AdvanceUntil(() => test.World.Gui.Press("Later"), "the question");
        // Nothing is awaited after the forced prompt, so a frame is given for the answer to be
        // recorded.
        test.AdvanceFrames(1);
        Assert.Equal((2, "later", 1), (manager.TotalTimesShown, manager.LastResponse, manager.TimesRespondedLater));
    }

    /// <summary>
    /// After "later" more than 30 minutes must be played: 0.4 hours is 24 and fails, 0.6 is 36 and
    /// passes. After "ok" 60 days must go by, so 59 fail. "No" is final, however long ago it was.
    /// </summary>
    [Theory]
    [InlineData("later", 0, 0.4, "insufficient time since last response: response = later; 00:24:00 <= 00:30:00")]
    [InlineData("later", 0, 0.6, null)]
    [InlineData("ok", 59, 13, "Insufficient real time elapsed since last \"OK\" response. 59.00:00:00 < 60.00:00:00")]
    [InlineData("StoreKit", 61, 13, null)]
    [InlineData("No", 300, 500, "prompt permanently disabled")]
    public void Every_answer_gives_the_player_a_rest(string answer, int days, double playedHours, string? expected)
    {
        Start().TestFakeResponse(answer);
        // A new version lifts the limit of one answer a version, leaving only the rests to decide.
        test.Device.AppVersion = "2.0";
        clock.Now += TimeSpan.FromDays(days);
        clock.AppTotalSessionTime += TimeSpan.FromHours(playedHours);

        // What is remembered belongs to the device.
        var manager = Start();
        // The single & runs both checks even if the first fails, so that both reasons are set.
        _ = manager.SufficientSessionTimeElapsed(out var played) & manager.SufficientRealtimeHasElapsed(out var real);
        Assert.Equal(expected, played ?? real);
        Assert.Equal(expected is null, manager.ShouldShowRatingsPrompt());
        Assert.Equal(answer != "No", manager.CanShowPopupForThisVersion(out _));
    }

    [Fact]
    public void A_clock_that_was_ahead_does_not_silence_the_prompt()
    {
        clock.Now += TimeSpan.FromDays(400);
        Start().TestFakeResponse("ok");
        clock.Now -= TimeSpan.FromDays(400);
        // This launch meets an answer dated 400 days ahead. After 61 more days that date would
        // still be 339 days off, yet the rest of 60 days must count as over.
        Start();
        clock.Now += TimeSpan.FromDays(61);

        Assert.True(Start().SufficientRealtimeHasElapsed(out var whyNot), whyNot);
    }

    [Fact]
    public void Nobody_is_asked_too_often_in_a_year()
    {
        var manager = Start();
        for (var i = 0; i < 31; i++)
            manager.SetLastShownTime();
        // Only 30 times are kept, so the 31st pushes one out.
        Assert.Equal(30, manager.GetLastShownTimes().Count);

        manager.ResetLastShownTimes();
        manager.SetLastShownTime();
        // Moves the one recorded time out of the year. The next two leave room under the limit of
        // 3, and the third reaches it.
        manager.OffsetLastShownTimes(TimeSpan.FromDays(-400));
        manager.SetLastShownTime();
        manager.SetLastShownTime();
        Assert.True(manager.CanShowThisYear(out _));
        manager.SetLastShownTime();
        Assert.False(manager.CanShowThisYear(out var whyNot));
        Assert.Equal("Shown too many times this year: 3 <= 3", whyNot);
        // Zero turns the yearly limit off instead of forbidding every prompt.
        rules.MaxPromptsPerYear = 0;
        Assert.True(manager.CanShowThisYear(out _));
    }

    [Fact]
    public void A_short_or_first_session_is_left_alone()
    {
        var manager = Start();
        clock.AppCurrentSessionTime = TimeSpan.FromSeconds(90);
        Assert.False(manager.SufficientSessionTimeElapsed(out var whyNot));
        Assert.Equal("session too short: 00:01:30 < 00:02:00", whyNot);

        (clock.AppCurrentSessionTime, clock.AppTotalSessionTime) = (TimeSpan.FromMinutes(5), TimeSpan.FromMinutes(30));
        // The session of 5 minutes now passes the first check, so the refusal comes from the total
        // of 30 minutes against 40.
        Assert.False(manager.SufficientSessionTimeElapsed(out whyNot));
        Assert.Equal("total time too short: 00:30:00 < 00:40:00", whyNot);
    }

    private RatingsPromptManager Start()
    {
        var manager = new RatingsPromptManager(
            clock,
            new LattixConfiguration { RatingsPrompt = rules },
            new DefaultRatingsPromptDelegate()
        );
        manager.BecomeCurrentGame();
        return manager;
    }
}
