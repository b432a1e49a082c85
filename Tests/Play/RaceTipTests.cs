/*
 * Plays a headless race and checks which tutorial tips the player can read at each stage. Each
 * test calls Begin to set the number of licence races won and start a race with no opponent, then
 * runs the race with the shared driver until a condition holds, and compares the readable tip IDs.
 * The race steps the test's own world frame by frame, so race.Run and test.Advance move the same
 * game on.
 */
using PDLX.Gameplay.Hud;
using PDLX.RaceEvents;
using PDLX.Tips;
using static PDLX.Gameplay.Race.RacingGameManager;
using static PDLX.RaceEvents.RaceEventOpponentModifier;

namespace Tests.Play;

/// <summary>The four tips whose texts the race shows over the strip.</summary>
public sealed class RaceTipTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly HeadlessRace race;
    private readonly HeadlessDriver driver = new();

    public RaceTipTests() => race = new HeadlessRace(test.World, () => test.AdvanceFrames(1));

    /// <summary>
    /// A tip counts when it is active, more than half opaque and shows the service's text for its
    /// own ID, so one that is still faint is left out. The query is lazy: each use reads the scene
    /// afresh.
    /// </summary>
    private IEnumerable<string> ReadableTips =>
        from text in test.World.Scenes.FindAll<TutorialText>()
        where
            text is { IsActiveAndEnabled: true, Group.Alpha: > 0.5f }
            && text.Label.Text == race.Services.Resolve<TipsService>().GetTipText(text.TipId)
        select text.TipId;

    public void Dispose() => test.Dispose();

    [Fact]
    public void Only_a_player_who_hesitates_is_told_to_pull_the_handle()
    {
        Begin(licenseRacesWon: 1);
        race.Run(() => race.Race.CurrentRaceState == RaceState.PreLaunchPullback, driver);

        // Advancing the world without the driver leaves the handle unpulled. Nothing may show
        // after 2 s and the tip must show by 4 s.
        test.Advance(2.0);
        Assert.Empty(ReadableTips);
        test.Advance(2.0);
        Assert.Equal([TipIds.LaunchMechanic], ReadableTips);
        race.Run(() => race.Race.CurrentRaceState == RaceState.LaunchReady, driver);
        Assert.Empty(ReadableTips);
    }

    [Theory]
    [InlineData(0, RaceState.LaunchReady, TipIds.GreenLightRelease)]
    [InlineData(0, RaceState.Racing, TipIds.FirstTimeShift)]
    [InlineData(1, RaceState.Racing, null)]
    public void Launch_and_shift_are_explained_in_the_first_licence_race_only(int licenseRacesWon, RaceState state, string? tipId)
    {
        var shown = new HashSet<(RaceState State, string TipId)>();
        Begin(licenseRacesWon);

        race.Run(
            () =>
            {
                // Sampled at each check of the stop condition, so a tip that comes and goes before
                // second gear is still recorded with its race state.
                shown.UnionWith(ReadableTips.Select(id => (race.Race.CurrentRaceState, id)));
                return race.Race.PlayerHumanCar?.CurrentGear > 1;
            },
            driver
        );

        if (tipId is null)
            Assert.Empty(shown);
        else
            Assert.Contains((state, tipId), shown);
    }

    [Fact]
    public void A_false_start_is_explained_until_the_next_try()
    {
        Begin(licenseRacesWon: 1);
        race.Race.PlayerHumanCar!.VehicleConfig.AllowRedLighting = false;
        var hasFalseStarted = false;
        race.Race.PlayerFalseStart += () => hasFalseStarted = true;
        // A reaction of -0.8 goes early enough for a false start; 0.15 below makes the next try a
        // valid launch.
        driver.Reaction = -0.8;

        race.Run(() => hasFalseStarted, driver);
        test.Advance(0.5);
        Assert.Equal([TipIds.FirstTimeFalseStart], ReadableTips);

        driver.Reaction = 0.15;
        race.Run(() => race.Race.CurrentRaceState == RaceState.Racing, driver);
        Assert.Empty(ReadableTips);
    }

    private void Begin(int licenseRacesWon)
    {
        race.Services.Resolve<PDLX.SaveData.GameData>().License.CompletedEventCount = licenseRacesWon;
        race.Begin(new RaceEventOpponentModifier { Type = OpponentType.NoOpponent, OpponentTime = 12f });
    }
}
