/*
 * Runs the game services against LocalSocialPlatform, covering sign-in, achievements and
 * leaderboards. Most steps need a signed-in user, which SignIn provides by pressing the button in
 * the platform's dialog. Work that spans frames moves on only when the test advances TestWorld or
 * awaits through it, so the order of those calls decides what has happened by each assertion.
 */
using Lattix.GameServices;
using Service = Lattix.GameServices.GameServices;

namespace Tests.Runtime.GameServices;

public sealed class GameServicesTests : IDisposable
{
    private readonly TestWorld test = new();

    private static LocalSocialPlatform Platform => (LocalSocialPlatform)Service.Platform;

    public void Dispose() => test.Dispose();

    [Fact]
    public void A_failed_sign_in_opts_out_and_drops_only_the_cancellable_actions()
    {
        var ran = new List<string>();
        Service.RunWhenLoggedIn(() => ran.Add("cancellable"), cancelOnFailure: true);
        Service.RunWhenLoggedIn(() => ran.Add("patient"), cancelOnFailure: false);

        // An automatic attempt that nobody answers fails within the two frames below and sets
        // ExplicitlyDontLogIn. The manual sign-in that follows clears the flag again and runs the
        // one action still queued.
        Service.Authenticate(forceManualAuthentication: false);
        test.AdvanceFrames(2);
        Assert.True(Service.ExplicitlyDontLogIn);
        SignIn();

        Assert.False(Service.ExplicitlyDontLogIn);
        Assert.Equal(["patient"], ran);
    }

    [Fact]
    public void The_account_signs_in_by_itself_at_the_next_launch()
    {
        SignIn();
        var code = test.Await(Platform.RequestServerSideAccessAsync());

        // A second platform object stands for the next launch. It signs in without a dialog and
        // returns the same access code, so the account is remembered outside the object.
        var next = new LocalSocialPlatform();

        Assert.True(test.Await(next.AuthenticateAsync()));
        Assert.Equal(code, test.Await(next.RequestServerSideAccessAsync()));
    }

    [Fact]
    public void Achievements_load_on_a_retry_and_unlock_once()
    {
        var unlocked = new List<string>();
        AchievementsManager.AchievementUnlocked += unlocked.Add;
        SignIn();
        test.Advance(1);
        // The achievement is added only after sign-in and a second of waiting, so it has to be
        // picked up by a later load during the next two seconds.
        Platform.Achievements.Add(new AchievementDescription("win", "Winner", "You won", "Win a race", 10));
        test.Advance(2);

        // One step of two is progress but no unlock, hence no event yet.
        AchievementsManager.SetOrIncrementAchievementProgress("win", 1, totalSteps: 1, maxSteps: 2);
        Assert.Empty(unlocked);
        // The tuple is evaluated left to right: the first call unlocks and returns true, the
        // second finds it done and returns false, and the event is raised once.
        Assert.Equal((true, false), (AchievementsManager.UnlockAchievementOnce("win"), AchievementsManager.UnlockAchievementOnce("win")));
        Assert.Equal(["win"], unlocked);
    }

    [Fact]
    public void Scores_come_from_the_cache_until_it_is_too_old()
    {
        SignIn();
        LeaderboardsManager.SubmitScore("speed", 100, null, null);
        Assert.Equal(100, LoadBest().Value);

        LeaderboardsManager.SubmitScore("speed", 200, "nitro", null);
        // The score of 200 is already submitted, but the list loaded above is younger than the
        // one-minute limit that LoadBest passes, so 100 comes back. Moving the clock two minutes
        // on makes the next call load afresh.
        Assert.Equal(100, LoadBest().Value);
        test.Clock.Advance(TimeSpan.FromMinutes(2));
        Assert.Equal((200, "nitro"), (LoadBest().Value, LoadBest().Metadata));

        // The local user has no picture, and the request must end all the same.
        var avatar = new TaskCompletionSource<object?>();
        LoadBest().GetAvatar(avatar.SetResult);
        Assert.Null(test.Await(avatar.Task));

        GameServicesLeaderboardScore LoadBest()
        {
            var best = new TaskCompletionSource<GameServicesLeaderboardScore>();
            LeaderboardsManager.LoadScores(
                "speed",
                LeaderboardScope.Overall,
                social: false,
                TimeSpan.FromMinutes(1),
                scores => best.SetResult(scores![0]!),
                max: 10
            );
            return test.Await(best.Task);
        }
    }

    private void SignIn()
    {
        // A manual attempt is needed here, since it works even after a failed sign-in has opted
        // the player out.
        Service.Authenticate(forceManualAuthentication: true);
        test.AdvanceUntil(() => test.World.Gui.Press(LocalSocialPlatform.SignInText), "the sign-in dialog");
        test.AdvanceUntil(() => Service.IsLoggedIn, "the sign-in");
    }
}
