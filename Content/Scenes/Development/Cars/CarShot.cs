/*
 * Lists camera views for cars, each with a position and a target given as offsets, a field of view
 * and a roll. CarShow adds both offsets to the first car's position without turning them by its
 * heading.
 */
namespace PDLX.Content.Scenes.Development.Cars;

/// <summary>A place to look at a car from, relative to it.</summary>
public sealed record CarShot(string Name, Vector3 From, Vector3 To, float FieldOfView, float Roll = 0f)
{
    /// <summary>
    /// The first shot is CarShow's default, and the order is that of its arrow keys and its tour.
    /// Names must differ, as lookups take the first match.
    /// </summary>
    public static IReadOnlyList<CarShot> All { get; } =
    [
        new("front", new Vector3(-4.2f, 1.2f, 6.9f), new Vector3(0.1f, 0.68f, 1.4f), 34f),
        new("rear", new Vector3(-4.2f, 1.5f, -4.4f), new Vector3(0.1f, 0.66f, 1.1f), 36f),
        new("side", new Vector3(-8f, 1f, 1.4f), new Vector3(0f, 0.75f, 1.4f), 32f),
        new("nose", new Vector3(0f, 1f, 9f), new Vector3(0f, 0.75f, 1f), 26f),
        new("tail", new Vector3(0f, 1.3f, -6f), new Vector3(0f, 0.75f, 1f), 34f),
        new("launch", new Vector3(-3.45f, 0.62f, 5.3f), new Vector3(0.25f, 0.95f, 1.1f), 42f),
        new("quarter", new Vector3(-3.35f, 0.7f, 7.4f), new Vector3(0.4f, 0.8f, 1.5f), 44f),
        new("lane", new Vector3(-4.65f, 1.22f, -3.5f), new Vector3(-0.75f, 1.08f, 2.6f), 50f),
        new("line", new Vector3(-2.75f, 1.45f, -6.7f), new Vector3(-2.75f, 1.6f, 8f), 46f),
        new("speed", new Vector3(-1.1f, 0.92f, -4.1f), new Vector3(-1.05f, 1.22f, 4f), 66f, 1f),
        new("long", new Vector3(-8.5f, 1.4f, 9.5f), new Vector3(0f, 0.9f, 3.6f), 42f),
    ];
}
