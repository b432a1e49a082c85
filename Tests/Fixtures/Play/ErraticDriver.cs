using PDLX.Gameplay.Race;
using PDLX.Services;

namespace Tests.Play;

/// <summary>
/// Drives by chance, from well to not at all, and another way after each false start. Now and then the finger slips to
/// somewhere else on the screen, which may also pause the race.
/// </summary>
public sealed class ErraticDriver : IHeadlessDriver
{
    private const double Slips = 0.01;

    private readonly RaceControlService hub;
    private HeadlessDriver mood = ChooseMood();
    private bool hasSlipped;

    public ErraticDriver(HeadlessRace race)
    {
        hub = race.Hub;
        race.Race.PlayerFalseStart += () => mood = ChooseMood();
    }

    public void Act(RacingGameManager race, Finger finger)
    {
        if (race.Clock.TimeScale == 0.0)
            hub.SetPaused(false);

        if (hasSlipped)
            finger.Release();
        else if (SeededRandom.Shared.NextDouble() < Slips)
            finger.Press(finger.ScreenSize * new Vector2(SeededRandom.Shared.NextSingle(), SeededRandom.Shared.NextSingle()));
        else
            mood.Act(race, finger);
        hasSlipped = !hasSlipped && finger.IsPressed && SeededRandom.Shared.NextDouble() < Slips;
    }

    private static HeadlessDriver ChooseMood()
    {
        var (shiftsOff, forgetsToShift) = (Between(-600f, 900f), SeededRandom.Shared.Next(10) == 0);
        return new HeadlessDriver
        {
            SkipsIntro = SeededRandom.Shared.Next(4) > 0,
            Pull = Between(0.05f, 0.5f),
            Steering = Between(-0.2f, 0.2f),
            Reaction = Between(-1f, 1.3f),
            Shifts = car => !forgetsToShift && HeadlessDriver.IsAtPrompt(car, shiftsOff),
        };
    }

    private static float Between(float min, float max) => min + ((max - min) * SeededRandom.Shared.NextSingle());
}
