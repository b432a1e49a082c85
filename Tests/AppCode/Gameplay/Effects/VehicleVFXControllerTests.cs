/*
 * Checks when a car's flames, smoke, exhaust and heat haze are on, and how strong they are. The
 * constructor builds a car with small particle systems of known values, adds it to the scene and
 * hands its effects to the controller. The controller is a plain object that has to be updated
 * from outside, which Advance does after each frame. The constants are shared with it, so a test
 * can change a switch while the car races.
 */
using Engine.Rendering;
using Engine.Rendering.Materials;
using Engine.Rendering.Particles;
using PDLX.Gameplay.Effects;
using PDLX.Gameplay.Tuning;
using PDLX.Shared;

namespace Tests.AppCode.Gameplay.Effects;

public sealed class VehicleVFXControllerTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly GameplayConfigurationConstants constants = new();
    private readonly VehicleVFXComponents effects;
    private readonly ParticleSystem flame;
    private readonly ParticleSystem puff;
    private readonly ParticleSystem burnout;
    private readonly ParticleSystem idle;
    private readonly VehicleVFXController controller;

    public VehicleVFXControllerTests()
    {
        var car = new SceneObject("Car");
        (flame, puff, burnout, idle) = (Add("Flame"), Add("Puff"), Add("Burnout"), Add("Idle"));
        // The base value on which the boost is multiplied: with the curve's peak of 2 the flames
        // reach 6.
        flame.StartSpeedMultiplier = 3f;
        (puff.IsLooping, puff.Duration, puff.Burst, puff.EmissionRate, puff.StartLifetime) = (false, 0.1f, 5, 0f, 60f);
        effects = car.AddComponent(
            new VehicleVFXComponents
            {
                FlameEffects = [flame, null],
                SmokePuffEffects = [puff],
                BurnoutSmokeEffects = [burnout],
                IdleExhaustEffects = [idle],
                RaceExhaustTrail = Add("Trail"),
                HeatEffects =
                [
                    new SceneObject("Heat", car).AddComponent(
                        new MeshRenderer { Materials = [new Material(new Shader("Haze", "uniform vec4 _Distortion_Speed; // 0 0.6 0 0"))] }
                    ),
                ],
                FlameBoost = AnimationCurve.Linear((0f, 1f), (0.5f, 2f), (1f, 1f)),
                FlameBoostDurationLaunch = 1f,
                FlameBoostDurationShift = 0.5f,
            }
        );
        // Added only once the car is complete, and followed by the controller and one frame, so
        // that a test starts with running components.
        test.Scene.Add(car);
        controller = new VehicleVFXController(effects, constants);
        test.AdvanceFrames(1);

        ParticleSystem Add(string name) =>
            new SceneObject(name, car).AddComponent(new ParticleSystem { EmissionRate = 50f, StartLifetime = 0.1f });
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void The_launch_is_one_burst_of_flames_and_one_puff_of_smoke()
    {
        controller.SetRaceEffectsActive(true);
        Advance(0.5);
        // Half of the launch's one second has passed, so the curve is at its peak and gives nearly
        // 3 * 2.
        Assert.InRange(flame.StartSpeedMultiplier, 5.8f, 6f);
        Assert.InRange(flame.Live[0].Velocity.Length(), 5f, 6.1f);

        // Switching on what is already on must not start the burst again. If it did, the flames
        // would still be well above 3 after another 0.6 seconds.
        controller.SetRaceEffectsActive(true);
        Advance(0.6);
        Assert.Equal((3f, 5), (flame.StartSpeedMultiplier, puff.ParticleCount));
        Assert.Equal(0f, idle.EmissionRate);
    }

    [Fact]
    public void Between_two_shifts_flames_burn_unseen_and_the_next_one_shows_them_at_once()
    {
        controller.SetRaceEffectsActive(true);
        Advance(1.5);
        // The flames go on burning while hidden, so the next shift has particles to show without
        // waiting for a frame.
        Assert.True(flame is { IsRendered: false, ParticleCount: > 0 }, "Nothing burns behind the scenes.");

        controller.BoostFlames(fromShift: true);
        Assert.True(flame is { IsRendered: true, ParticleCount: > 0 });

        // A second shift begins the burst anew.
        Advance(0.4);
        controller.BoostFlames(fromShift: true);
        Advance(0.25);
        // A shift lasts half a second, so 0.25 after the second one is the peak again. Counted
        // from the first shift it would be 0.65, and the flames would be back at 3.
        Assert.InRange(flame.StartSpeedMultiplier, 5.6f, 6f);
    }

    [Fact]
    public void A_burnout_smokes_without_flames_and_leaves_nothing_behind()
    {
        controller.SetRaceEffectsActive(true);
        controller.SetBurnoutSmokeActive(true);
        Advance(0.3);
        Assert.True(burnout.ParticleCount > 0 && !flame.IsEmissionEnabled);
        // The idle exhaust, silent in the race, gets its own rate of 50 back during the burnout.
        Assert.Equal(50f, idle.EmissionRate);

        controller.SetBurnoutSmokeActive(false);
        // No frame passes in between: the smoke has to be cleared at once and must not fade out.
        Assert.True(burnout is { ParticleCount: 0, IsActiveAndEnabled: false });
    }

    [Fact]
    public void Developers_can_switch_exhaust_and_heat_off_while_the_car_races()
    {
        controller.SetRaceEffectsActive(true);
        var heat = effects.HeatEffects![0]!;
        controller.UpdateHeatEffect(1.5f);
        // Only the first part of the speed is replaced. The 0.6 is the shader's own default, which
        // has to be kept.
        Assert.Equal(
            (new Vector4(0.5f, 0.6f, 0f, 0f), new Vector4(0.8f, 0.8f, 0f, 0f)),
            (heat.Material!.GetVector("_Distortion_Speed"), heat.Material.GetVector("_Distortion_Scale"))
        );

        (constants.EnableExhaust, constants.EnableHeatwave) = (false, false);
        // Applies the changed switches, with the race effects still on.
        controller.UpdateEffects();

        Assert.Equal((0f, false), (effects.RaceExhaustTrail!.EmissionRate, heat.SceneObject.IsActive));
    }

    private void Advance(double seconds)
    {
        // The loop's last clause updates the controller after each frame. The small margin keeps
        // rounding in the clock from adding a frame too many.
        for (var end = test.World.Clock.Time + seconds; test.World.Clock.Time < end - 0.001; controller.Update())
            test.AdvanceFrames(1);
    }
}
