using System.Globalization;
using Engine.Rendering.Materials;
using PDLX.Content.Art.Places;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Hud;
using PDLX.Gameplay.Race;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>Shows time and speed of the car in one lane as soon as it has finished. For the winner, numbers and lamps flash.</summary>
public sealed class Scoreboard : Component
{
    public const float Width = 5.2f;
    public const float Height = 2.9f;

    private const float FlashSeconds = 0.4f;
    private const float UsualGlow = 1.6f;

    private static readonly PropertyId Glow = "_Glow";
    private static readonly PropertyId Emission = "_EmissionColor";
    private static readonly Color Amber = new(4f, 0.9f, 0.03f);
    private static readonly Color Dark = new(0f, 0f, 0f);

    private RacingGameManager? race;
    private (float Time, float Speed)? shown;

    public required MeshRenderer Digits { get; set; }

    /// <summary>Over the lane.</summary>
    public required MeshRenderer Lamps { get; set; }

    public required bool IsPlayerLane { get; set; }

    /// <summary>Clear it on a strip that is only scenery, where the board would search the scenes for a race in every frame.</summary>
    public bool ExpectsRace { get; set; } = true;

    protected override void Update()
    {
        if (ExpectsRace)
            race ??= World.Scenes.Find<RacingGameManager>();
        var car =
            race is null ? null
            : IsPlayerLane ? race.PlayerHumanCar.OrNone()
            : race.PlayerAICar.OrNone();

        // The replay puts a car that has finished back at the start.
        if (car is not { HasFinishedRace: true } || car.GetFrontBumperWorldZ() < TrackLayout.FinishZ)
            car = null;
        Show(car is { FinalSpeedMetersPerSecond: > 0f } ? (TimeOf(car), car.FinalSpeedMetersPerSecond) : default);

        var isFlashing = car is not null && race!.FirstPlaceCar == car && Clock.Time % (2f * FlashSeconds) < FlashSeconds;
        Digits.Values.Set(Glow, isFlashing ? 0.3f : UsualGlow);
        Lamps.Values.Set(Emission, isFlashing ? Amber : Dark);
    }

    private float TimeOf(AbstractCarController car) => car == race!.FirstPlaceCar ? race.FirstCarFinishTime : race.SecondCarFinishTime;

    private void Show((float Time, float Speed) result)
    {
        if (shown == result)
            return;

        shown = result;
        Digits.Mesh =
            result.Time > 0f
                ? ScoreDigits.Write(
                    Width,
                    Height,
                    Write(result.Time, "0.000"),
                    Write(Units.GetDisplaySpeed(result.Speed, isImperial: true), "0.00")
                )
                : ScoreDigits.Write(Width, Height, "      ", "      ");
    }

    private static string Write(float value, string format) => value.ToString(format, CultureInfo.InvariantCulture).PadLeft(6);
}
