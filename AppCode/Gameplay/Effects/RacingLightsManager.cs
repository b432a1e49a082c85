/*
 * Turns race events into light states and light states into fading lamps. Handlers change the
 * state through the properties and SetLightOn, which raise an event only on a real change; the
 * events set the targets of the faders, and Update moves these each frame. Initialize makes the
 * connections, and until then there are no lamps to update. Other displays can follow the same
 * events and read the current state.
 */
using Lattix.DependencyInjection;
using PDLX.Gameplay.Race;
using PDLX.Shared;

namespace PDLX.Gameplay.Effects;

/// <summary>Holds the state of the starting tree's lights, and switches the lamps in the scene.</summary>
public sealed class RacingLightsManager : Component, IInjectOnLoad
{
    private const float FadeDurationSeconds = 0.12f;
    private const int Green = 0;
    private const int CountdownLights = 4;

    private readonly bool[] isLightOn = new bool[CountdownLights];

    /// <summary>The stage light, the false-start light, then those of the countdown.</summary>
    private ChristmasTreeLightFader[] lamps = [];

    public event Action<bool>? ToggleStaging;

    public event Action<int, bool>? ToggleLight;

    public event Action<bool>? ToggleFalseStart;

    public bool IsStagingOn
    {
        // Starts as false, so the first event comes with the first switch to true.
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            ToggleStaging?.Invoke(value);
        }
    }

    public bool IsFalseStartOn
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            ToggleFalseStart?.Invoke(value);
        }
    }

    public void Initialize(RacingGameManager gameManager, RacingGameComponents components)
    {
        gameManager.CountdownStarted += () => IsStagingOn = true;
        gameManager.CountdownTick += OnCountdownTick;
        gameManager.PlayerFalseStart += OnPlayerFalseStart;
        gameManager.RaceStateChanged += OnRaceStateChanged;

        var (staging, falseStart) = (
            new ChristmasTreeLightFader(components.StagingLights),
            new ChristmasTreeLightFader(components.FalseStartLights)
        );
        var countdown = Array.ConvertAll(components.ChristmasTreeLights, static light => new ChristmasTreeLightFader(light));
        lamps = [staging, falseStart, .. countdown];
        ToggleStaging += staging.SetActive;
        ToggleFalseStart += falseStart.SetActive;
        // ChristmasTreeLights needs at least four entries in the order of the light indices, since
        // the loop below raises this event for 0 to 3.
        ToggleLight += (index, on) => countdown[index].SetActive(on);

        // Raised by hand because the setters stay silent when nothing changes. This brings the new
        // lamps in line with the present state, and earlier subscribers hear it too.
        ToggleStaging(IsStagingOn);
        ToggleFalseStart(IsFalseStartOn);
        for (var i = 0; i < CountdownLights; i++)
            ToggleLight(i, IsLightOn(i));
    }

    /// <param name="index">0 for green, 1 to 3 for the amber lights.</param>
    public bool IsLightOn(int index) => index is >= Green and < CountdownLights && isLightOn[index];

    public void SetLightOn(int index, bool on)
    {
        // Indices out of range are ignored, so callers may pass a tick unchecked.
        if (index is < Green or >= CountdownLights || isLightOn[index] == on)
            return;

        isLightOn[index] = on;
        ToggleLight?.Invoke(index, on);
    }

    public void ClearAllCountdownLights()
    {
        for (var i = 0; i < CountdownLights; i++)
            SetLightOn(i, false);
    }

    protected override void Update()
    {
        // 1 / 0.12 is about 8.3 per second, which takes a lamp from dark to fully lit in 0.12 s.
        foreach (var lamp in lamps)
            lamp.UpdateFade(Clock.DeltaTime, 1f / FadeDurationSeconds);
    }

    private void OnCountdownTick(int tick)
    {
        // Keeps at most one countdown light on: tick 2 followed by tick 1 puts out light 2 and
        // lights 1. A tick above 3 leaves all of them dark.
        ClearAllCountdownLights();
        SetLightOn(tick, true);
    }

    private void OnPlayerFalseStart()
    {
        // Puts out the countdown but leaves the stage light as it is; that one goes off at
        // LaunchReady.
        ClearAllCountdownLights();
        IsFalseStartOn = true;
    }

    private void OnRaceStateChanged(RacingGameManager.RaceState state)
    {
        if (state == RacingGameManager.RaceState.LaunchReady)
            IsFalseStartOn = IsStagingOn = false;
        else if (state == RacingGameManager.RaceState.PreLaunchPullback)
            ClearAllCountdownLights();
    }
}
