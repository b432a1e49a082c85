using PDLX.Content.Sounds;
using PDLX.Gameplay.Race;

namespace PDLX.Content.Templates.Speakers;

/// <summary>Plays music before and after a race, and none during it.</summary>
internal sealed class RaceMusic : Component
{
    /// <summary>First the crowd is heard.</summary>
    private const double CheerSeconds = 3.0;

    private MusicPlayer player = null!;
    private RacingGameManager? race;
    private double returnsAt = double.PositiveInfinity;

    protected override void Start() => player = MusicPlayer.Of(World);

    protected override void Update()
    {
        if (race is null)
            FindRace();

        // Synthesising a tune is expensive, so it waits until the race has loaded. One that is already playing goes on.
        if (race is not { PlayerHumanCar: not null })
            return;

        var isIntro = race.CurrentRaceState == RacingGameManager.RaceState.BeforeStart;
        player.Tune = isIntro || Clock.UnscaledTime >= returnsAt ? "Music/RaceDay" : null;
    }

    private void FindRace()
    {
        race = World.Scenes.Find<RacingGameManager>();
        race?.SecondPlaceFinished += _ => returnsAt = Clock.UnscaledTime + CheerSeconds;
    }
}
