using PDLX.Content.Art.Places;

namespace PDLX.Content.Scenes.Development.Cars;

/// <summary>What a car does while it is looked at.</summary>
public enum CarAct
{
    Rest,

    /// <summary>Runs down the strip again and again.</summary>
    Drive,

    /// <summary>Spins its tyres on the spot.</summary>
    Burnout,

    /// <summary>The same with flames from its pipes.</summary>
    Flames,

    /// <summary>Stands on its rear wheels.</summary>
    Wheelie,

    /// <summary>Drives at full speed all the time.</summary>
    Speed,
}

/// <param name="Place">Of the rear axle.</param>
/// <param name="Heading">0 looks down the strip.</param>
public sealed record PosedCar(string Id, Vector3 Place, CarAct Act = CarAct.Rest, float Heading = 0f);

/// <summary>A staged view of cars, with its own light and camera.</summary>
/// <param name="Shot">Relative to the first car.</param>
public sealed record CarPortrait(string Name, string Light, CarShot Shot, params IReadOnlyList<PosedCar> Cars)
{
    private const float Lane = TrackLayout.LaneX;

    public static IReadOnlyList<CarPortrait> All { get; } =
    [
        new(
            "Burnout",
            "day",
            new CarShot("", new Vector3(4.65f, 1.22f, -3.5f), new Vector3(0.75f, 1.08f, 2.6f), 50f),
            new PosedCar("HalcyonArrow", new Vector3(-Lane, 0f, -7.6f), CarAct.Burnout)
        ),
        new(
            "Flames",
            "night",
            new CarShot("", new Vector3(-3.35f, 0.7f, 7.3f), new Vector3(0f, 0.9f, 1.5f), 44f),
            new PosedCar("Cinderlane", new Vector3(-Lane, 0f, -3.6f), CarAct.Flames)
        ),
        new(
            "Workshop",
            "night",
            new CarShot("", new Vector3(-3.7f, 1.2f, 5.5f), new Vector3(0.15f, 0.85f, 1.25f), 48f),
            new PosedCar("NightjarNine", Garage.CarPlace)
        )
        {
            IsInside = true,
        },
        new(
            "Wheelie",
            "day",
            new CarShot("", new Vector3(-3.45f, 0.62f, 5.3f), new Vector3(0.25f, 0.95f, 1.1f), 42f),
            new PosedCar("Rattlejack", new Vector3(-Lane, 0f, 24f), CarAct.Wheelie)
        ),
        new(
            "Speed",
            "dusk",
            new CarShot("", new Vector3(1.1f, 0.92f, -4.1f), new Vector3(1.05f, 1.22f, 4f), 66f, 1f),
            new PosedCar("HalcyonArrow", new Vector3(-Lane, 0f, 0f), CarAct.Speed),
            new PosedCar("Jadewing", new Vector3(Lane, 0f, 3.4f), CarAct.Speed)
        ),
        new(
            "StartLine",
            "dusk",
            new CarShot("", new Vector3(Lane, 1.45f, -6.7f), new Vector3(Lane, 1.5f, 8f), 46f),
            new PosedCar("NightjarNine", new Vector3(-Lane, 0f, -3.7f)),
            new PosedCar("Cinderlane", new Vector3(Lane, 0f, -4f))
        ),
        new(
            "Street",
            "evening",
            new CarShot("", new Vector3(0f, 1.05f, 9f), new Vector3(0f, 1.5f, 0f), 48f),
            new PosedCar("Mintwhistle", new Vector3(0f, 0f, -6f), Heading: -8f),
            new PosedCar("Plumthunder", new Vector3(-3.1f, 0f, -3.6f), Heading: -38f),
            new PosedCar("Waspline", new Vector3(4.2f, 0f, -6f), Heading: -18f)
        ),
    ];

    /// <summary>In the garage instead of on a strip.</summary>
    public bool IsInside { get; private init; }
}
