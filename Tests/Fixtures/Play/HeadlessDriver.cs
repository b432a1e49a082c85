using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using static PDLX.Gameplay.Race.RacingGameManager;

namespace Tests.Play;

public interface IHeadlessDriver
{
    /// <summary>Moves the finger, once a frame.</summary>
    void Act(RacingGameManager race, Finger finger);
}

/// <summary>How somebody drives a race without a window. Unless told otherwise, well.</summary>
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

    public void Act(RacingGameManager race, Finger finger)
    {
        if (hasTapped)
        {
            finger.Release();
            hasTapped = false;
            return;
        }

        switch (race.CurrentRaceState)
        {
            case RaceState.BeforeStart when SkipsIntro:
            case RaceState.Racing when race.PlayerHumanCar is { ShouldShift: true } car && Shifts(car):
                finger.Press(finger.ScreenSize * new Vector2(0.5f, 0.7f));
                hasTapped = true;
                break;
            case RaceState.PreLaunchPullback:
            case RaceState.LaunchStaging:
                PullBack(finger);
                break;
            case RaceState.LaunchReady when finger.IsPressed && race.Clock.Time >= race.ScheduledGreenTime + Reaction:
                finger.Release();
                break;
            case RaceState.LaunchReady:
                PullBack(finger);
                break;
        }
    }

    /// <summary>After a false start the handle has slipped out of his hand.</summary>
    private void PullBack(Finger finger)
    {
        if (!finger.IsPressed)
            finger.Press(finger.HandlePlace);
        else if (finger.IsHandleHeld)
            finger.Press(finger.HandlePlace + (finger.ScreenSize * new Vector2(Steering, -Pull)));
        else
            finger.Release();
    }
}
