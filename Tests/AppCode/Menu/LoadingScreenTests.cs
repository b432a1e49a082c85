/*
 * Drives the loading screen through its cycle: ShowLoadingScreen starts a wipe that covers the
 * game, status and progress change while it is up, and HideWipe uncovers the game again. Both
 * wipes take time, so the tests advance the game until a state is reached before they check the
 * next one. The screen object is reused for every load, which is why several tests look for
 * leftovers of an earlier one.
 */
using Engine.UI.Controls;
using PDLX.GameData;
using PDLX.Kit.Controls;
using PDLX.Menu.Loading;
using Tests.Play;

namespace Tests.AppCode.Menu;

/// <summary>The loading screen of the running game, after it has opened the home page.</summary>
public sealed class LoadingScreenTests : IDisposable
{
    private readonly HeadlessGame game = HeadlessGame.Start();
    private readonly LoadingScreen screen;

    public LoadingScreenTests()
    {
        // The search includes inactive objects, because the screen is switched off once its wipe
        // has gone.
        screen = game.Test.World.Scenes.Persistent.Find<LoadingScreen>(includeInactive: true)!;
    }

    [Fact]
    public void It_covers_everything_and_goes_with_its_wipe()
    {
        var log = new List<string>();
        screen.ShowLoadingScreen(showLoadingProgress: true, showTipsForLevel: 3, () => log.Add("configured"), () => log.Add("covered"));
        // The first callback runs within the call, before anything is covered. The second waits
        // for the full cover.
        Assert.Equal((true, false, "configured"), (screen.IsShowing, screen.IsWipeFullyCovering, string.Join(' ', log)));

        game.Test.AdvanceUntil(() => log.Contains("covered"), "the cover");
        Assert.True(screen.IsWipeFullyCovering && game.Test.World.Rendering.IsCovered, "What nobody sees should not be drawn.");

        screen.HideWipe(() => log.Add("revealed"));
        // The game must be drawn again while the wipe is still leaving, or the wipe would uncover
        // a picture that is not being updated.
        game.Test.AdvanceFrames(2);
        Assert.False(game.Test.World.Rendering.IsCovered);
        Assert.True(!screen.IsWipeFullyCovering && screen.SceneObject.IsActive, "The wipe should still be on its way out.");
        game.Test.AdvanceUntil(() => !screen.SceneObject.IsActive, "the end of the wipe");
        Assert.Equal("revealed", log[^1]);
    }

    [Fact]
    public void It_covers_again_after_it_was_hidden_twice()
    {
        screen.ShowLoadingScreen(false, 0, null, null);
        screen.HideWipe();
        game.Test.AdvanceUntil(() => !screen.SceneObject.IsActive, "the end of the wipe");
        // The screen is already inactive here. This call must leave no pending hide behind that
        // would take away the next cover.
        screen.HideWipe();

        screen.ShowLoadingScreen(false, 0, null, null);
        game.Test.Advance(2.0);

        Assert.True(screen.IsWipeFullyCovering);
    }

    [Fact]
    public void A_second_show_changes_nothing()
    {
        game.Test.ExpectError("Can't show loading screen while already showing.");
        screen.ShowLoadingScreen(false, 0, null, null);
        screen.ShowLoadingScreen(true, 3, () => Assert.Fail("It has no say."), null);
        // The first call asked for no progress bar and the second for one, so an inactive bar
        // shows that the first still holds.
        Assert.False(screen.ProgressBarContainer.IsActive);
    }

    /// <summary>
    /// With progress a single closing dot is enough to be animated, as "Nearly." shows. A plain
    /// status with one closing dot is a sentence and stays whole, while two dots are animated there
    /// too.
    /// </summary>
    [Theory]
    [InlineData(true, "Loading...", "Loading,Loading.,Loading..,Loading...")]
    [InlineData(true, "Nearly.", "Nearly,Nearly.")]
    [InlineData(false, "Download failed. Please try again.", "Download failed. Please try again.")]
    [InlineData(false, "Reading..", "Reading,Reading.,Reading..")]
    public void Dots_after_a_status_come_one_by_one(bool isProgress, string status, string expected)
    {
        screen.ShowLoadingScreen(true, 0, null, null);
        if (isProgress)
            screen.UpdateProgress(0.5f, status, "");
        else
            screen.UpdateStatus(status);

        // Collects each text once. Ordinal order puts a shorter text before its longer forms, so
        // the result is fixed whatever dot the animation starts with.
        var seen = new SortedSet<string>(StringComparer.Ordinal);
        // 60 steps of 0.1 seconds watch the text for 6 seconds.
        for (var i = 0; i < 60; i++)
        {
            seen.Add(screen.StatusText.Text);
            game.Test.Advance(0.1);
        }

        Assert.Equal(expected, string.Join(',', seen));
    }

    [Fact]
    public void Progress_stands_behind_the_status_and_hides_without_one()
    {
        screen.ShowLoadingScreen(true, 0, null, null);
        screen.UpdateProgress(0.25f, "Downloading", "5 MB / 20 MB");
        Assert.Equal(("Downloading 5 MB / 20 MB", 0.25f), (screen.StatusText.Text, screen.ProgressBar.FillAmount));

        // A negative progress means that there is none, which hides the bar instead of showing it
        // empty.
        screen.UpdateProgress(-1f, "", "");
        Assert.False(screen.ProgressBarContainer.IsActive);
    }

    [Fact]
    public void Bar_and_tree_keep_up_with_a_load_that_ends_at_once()
    {
        screen.ShowLoadingScreen(true, 0, null, null);
        game.Test.AdvanceUntil(() => screen.IsWipeFullyCovering, "the cover");
        screen.UpdateProgress(1f, "Complete", null);
        // A tenth of a second after the jump to 1, both the bar and the green of the tree must be
        // full, so neither may trail behind slowly.
        game.Test.Advance(0.1);

        var bar = screen.ProgressBarContainer.GetComponentInChildren<ProgressBar>()!;
        Assert.Equal((1f, 1f), (bar.Fill.FillAmount, screen.SceneObject.GetComponentInChildren<StartingTree>()!.Green.Color.A));
    }

    [Fact]
    public void The_status_of_an_earlier_load_does_not_come_back()
    {
        screen.ShowLoadingScreen(true, 0, null, null);
        screen.UpdateProgress(1f, "Downloading...", "1 KB / 1 KB");

        screen.SetLoadingScreenInfo(null, "Preparing...");
        // Gives a dot animation left over from "Downloading..." the time to write its text back,
        // if it were still running.
        game.Test.Advance(2.0);

        Assert.Equal("Preparing...", screen.StatusText.Text);
    }

    [Fact]
    public void The_logo_of_a_track_is_shown_on_the_way_there_and_not_on_the_way_back()
    {
        // Kept as a reference, since the checks below ask for the very same sprite and not for an
        // equal one.
        var own = screen.Logo.ShownSprite;
        screen.ShowLoadingScreen(true, 0, null, null);
        screen.SetLoadingScreenInfo(game.Resolve<AppConfiguration>().RaceTracks.Get("SaltfirBay"), "");
        game.Test.AdvanceFrames(2);
        Assert.NotSame(own, screen.Logo.ShownSprite);
        screen.HideWipeImmediate();

        // No track is set for this load, so the logo of the last one must have been put back.
        screen.ShowLoadingScreen(false, 0, null, null);
        game.Test.AdvanceFrames(1);

        Assert.Same(own, screen.Logo.ShownSprite);
    }

    [Fact]
    public void Tips_suit_the_level_and_change_when_the_player_asks()
    {
        screen.ShowLoadingScreen(true, showTipsForLevel: 3, null, null);
        game.Test.AdvanceUntil(() => screen.IsWipeFullyCovering, "the cover");
        // Repeats the press 30 times, because a tip that repeats or does not suit level 3 need not
        // turn up at the first one.
        for (var i = 0; i < 30; i++)
        {
            var last = screen.TipText.Text;
            game.Player.Press(screen.TipContainer.GetComponent<Button>()!);
            Assert.NotEqual(last, screen.TipText.Text);
            Assert.DoesNotContain("Somebody in the pits", screen.TipText.Text);
        }
    }

    public void Dispose() => game.Dispose();
}
