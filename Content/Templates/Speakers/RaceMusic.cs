using PDLX.Content.Sounds;
using PDLX.Gameplay.Race;

namespace PDLX.Content.Templates.Speakers;

/// <summary>Plays before a race and after it. In between engines and signals have the stage to themselves.</summary>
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

        // Making a tune is work: it waits until the race is there. One that plays already goes on meanwhile.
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
