using System.Numerics;
using PDLX.Gameplay.Cars;
using static PDLX.Gameplay.Race.RacingGameManager;

namespace Tests.Play;

public interface IHeadlessDriver
{
    /// <summary>Moves the finger, once a frame.</summary>
    void Act(HeadlessRace race);
}

/// <summary>How somebody drives a <see cref="HeadlessRace"/>. Unless told otherwise, well.</summary>
public sealed class HeadlessDriver : IHeadlessDriver
{
    private bool hasTapped;

    public bool SkipsIntro { get; init; } = true;

    /// <summary>How far he pulls back, in heights of the screen.</summary>
    public float Pull { get; set; } = 0.278f;

    /// <summary>How far he steers meanwhile, in widths of the screen.</summary>
    public float Steering { get; set; }

    /// <summary>From green until he lets go; negative for too early.</summary>
    public double Reaction { get; set; } = 0.15;

    /// <summary>Asked while a shift is possible.</summary>
    public Func<PlayerCarController, bool> Shifts { get; init; } = static car => IsAtPrompt(car, 0f);

    /// <param name="offBy">How many revolutions later than best.</param>
    public static bool IsAtPrompt(PlayerCarController car, float offBy) =>
        car.CurrentRPM >= car.VehicleConfig.GetGearBehavior(car.CurrentGear).ShiftPromptRPM + offBy;

    public void Act(HeadlessRace race)
    {
        if (hasTapped)
        {
            race.Release();
            hasTapped = false;
            return;
        }

        switch (race.Race.CurrentRaceState)
        {
            case RaceState.BeforeStart when SkipsIntro:
            case RaceState.Racing when race.Race.PlayerHumanCar is { ShouldShift: true } car && Shifts(car):
                race.Press(race.ScreenSize * new Vector2(0.5f, 0.7f));
                hasTapped = true;
                break;
            case RaceState.PreLaunchPullback:
            case RaceState.LaunchStaging:
                PullBack(race);
                break;
            case RaceState.LaunchReady when race.IsPressed && race.Race.Clock.Time >= race.Race.ScheduledGreenTime + Reaction:
                race.Release();
                break;
            case RaceState.LaunchReady:
                PullBack(race);
                break;
        }
    }

    /// <summary>After a false start the handle has slipped out of his hand.</summary>
    private void PullBack(HeadlessRace race)
    {
        if (!race.IsPressed)
            race.Press(race.HandlePlace);
        else if (race.IsHandleHeld)
            race.Press(race.HandlePlace + (race.ScreenSize * new Vector2(Steering, -Pull)));
        else
            race.Release();
    }
}
