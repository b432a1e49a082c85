/*
 * Start draws one seed per side and builds the scenery for the default length; a large enough
 * change of length destroys it and builds it again from the same seeds. On each side buildings are
 * placed first, then trees, and each object tries random places until one is far enough from those
 * already taken. The current length, the container and the list of taken places are shared state
 * that must be set up before anything is placed. Each random draw advances the side's generator,
 * so adding or reordering draws changes everything that follows.
 */
using Lattix.Util.Logging;

namespace PDLX.Shared;

/// <summary>
/// Scatters buildings and trees along both sides of the strip. Each race has another layout, but within a race the same length always gives
/// the same layout.
/// </summary>
public sealed class TracksideSceneryPlacer : Component
{
    /// <summary>How far the scenery extends beyond the strip, both ends together, in metres.</summary>
    private const float LengthBeyondEnds = 200f;

    private const float SmallestChange = 50f;
    /// <summary>
    /// Limits the search on a crowded strip, which then gets fewer objects than asked for.
    /// </summary>
    private const int MostAttempts = 10;

    /// <summary>
    /// Holds places of both sides and both kinds, as the same values that are assigned as local
    /// positions in the container.
    /// </summary>
    private readonly List<Vector3> placedObjectWorldPositions = [];
    private SceneObject? sceneryContainer;
    /// <summary>
    /// With a seed of its own, neither side's sequence shifts when the other uses more draws.
    /// </summary>
    private int leftSeed;
    private int rightSeed;
    private float lastLength;

    /// <summary>The centre of the scenery, which otherwise begins at the world's origin.</summary>
    public Transform? TrackCenterTransform { get; set; }

    public float TrackWidth { get; set; } = 10f;

    public float TrackLength { get; set; } = 400f;

    public SceneObject[] BuildingPrefabs { get; set; } = [];

    public SceneObject[] TreePrefabs { get; set; } = [];

    /// <summary>At <see cref="TrackLength"/>.</summary>
    public int NumberOfBuildingsPerSide { get; set; } = 15;

    public float MinBuildingDistanceFromTrackEdge { get; set; } = 5f;

    public float MaxBuildingPlacementDepth { get; set; } = 30f;

    /// <summary>The smallest and the largest scale. Each axis has its own.</summary>
    public Vector2 BuildingScaleRange { get; set; } = new(0.8f, 1.2f);

    public float MinSpacingBetweenBuildings { get; set; } = 10f;

    /// <summary>At <see cref="TrackLength"/>.</summary>
    public int NumberOfTreesPerSide { get; set; } = 40;

    public float MinTreeDistanceFromTrackEdge { get; set; } = 3f;

    public float MaxTreePlacementDepth { get; set; } = 25f;

    public Vector2 TreeScaleRange { get; set; } = new(0.7f, 1.5f);

    public float MinSpacingBetweenTrees { get; set; } = 4f;

    public void UpdateTrackLength(float newLength)
    {
        // Compared with the length last built, so small steps add up: after 400, a call with 430
        // is ignored and one with 450 rebuilds. The container is null before Start and when there
        // are no prefabs.
        if (MathF.Abs(lastLength - newLength) < SmallestChange || sceneryContainer is null)
            return;

        sceneryContainer.Destroy();
        // Places of the destroyed objects would otherwise still block the new ones.
        placedObjectWorldPositions.Clear();
        Populate(newLength);
    }

    protected override void Start()
    {
        (leftSeed, rightSeed) = (DrawSeed(), DrawSeed());
        Populate(TrackLength);

        static int DrawSeed() => SeededRandom.Shared.Next(int.MinValue, int.MaxValue);
    }

    private void Populate(float length)
    {
        // Set first, because the counts and the places are both computed from it.
        lastLength = length;
        if (BuildingPrefabs.Length == 0 && TreePrefabs.Length == 0)
        {
            Log.W("TracksideSceneryPlacer: No building or tree prefabs assigned. Nothing to place.");
            return;
        }

        // Built outside the scene and added as a whole.
        sceneryContainer = new SceneObject("SceneryContainer");
        PlaceSceneryOnSide(-1f, "Left", new SeededRandom((uint)leftSeed));
        PlaceSceneryOnSide(1f, "Right", new SeededRandom((uint)rightSeed));
        sceneryContainer.SetParent(SceneObject);
    }

    private void PlaceSceneryOnSide(float side, string sideName, SeededRandom random)
    {
        var buildings = new Kind(BuildingPrefabs, MinBuildingDistanceFromTrackEdge, MaxBuildingPlacementDepth, MinSpacingBetweenBuildings);
        for (int i = 0, count = CountFor(NumberOfBuildingsPerSide, buildings); i < count; i++)
        {
            if (PlaceObject(buildings, side, random, $"Building_{sideName}_{i}") is not { } building)
                continue;

            // Three separate draws vary a building's proportions, while a tree takes one draw for
            // all axes and keeps its shape.
            building.LocalScale = new Vector3(Draw(BuildingScaleRange), Draw(BuildingScaleRange), Draw(BuildingScaleRange));
            // Quarter turns only, 0 to 270 degrees, keep the walls of a building in line with the
            // strip.
            building.LocalEulerAngles = new Vector3(0f, 90f * random.Next(4), 0f);
        }

        var trees = new Kind(TreePrefabs, MinTreeDistanceFromTrackEdge, MaxTreePlacementDepth, MinSpacingBetweenTrees);
        for (int i = 0, count = CountFor(NumberOfTreesPerSide, trees); i < count; i++)
        {
            if (PlaceObject(trees, side, random, $"Tree_{sideName}_{i}") is not { } tree)
                continue;

            tree.LocalScale = new Vector3(Draw(TreeScaleRange));
            tree.LocalEulerAngles = new Vector3(0f, random.Between(0f, 360f), 0f);
        }

        float Draw(Vector2 range) => random.Between(range.X, range.Y);
    }

    /// <summary>
    /// Keeps the density constant: 15 buildings at 400 metres become (1000 + 200) * 15 / (400 +
    /// 200) = 30 at 1000. Fractions are dropped. Without prefabs the count is 0, so PlaceObject
    /// never picks from an empty array.
    /// </summary>
    private int CountFor(int atTrackLength, in Kind kind) =>
        kind.Prefabs.Length == 0 ? 0 : (int)((lastLength + LengthBeyondEnds) * atTrackLength / (TrackLength + LengthBeyondEnds));

    /// <returns>Null where no free place was found.</returns>
    private Transform? PlaceObject(in Kind kind, float side, SeededRandom random, string name)
    {
        // Chosen once, so further attempts change only the place.
        var prefab = kind.Prefabs[random.Next(kind.Prefabs.Length)];
        for (var attempt = 0; attempt < MostAttempts; attempt++)
        {
            var place = PickPlace(kind, side, random);
            if (!IsFree(place, kind.Spacing))
                continue;

            placedObjectWorldPositions.Add(place);
            var placed = prefab.Copy(sceneryContainer);
            placed.Name = name;
            placed.Transform.LocalPosition = place;
            return placed.Transform;
        }

        return null;
    }

    private Vector3 PickPlace(in Kind kind, float side, SeededRandom random)
    {
        // At 400 metres the span is 600, so z runs from 0 to 600, or from -300 to 300 around a
        // centre. With the default sizes a building stands 10 to 40 metres sideways: half the
        // width, the edge distance and up to the full depth.
        var span = lastLength + LengthBeyondEnds;
        var z = random.Between(0f, span);
        var x = side * ((TrackWidth / 2f) + kind.DistanceFromEdge + random.Between(0f, kind.Depth));
        return TrackCenterTransform is { Position: var center }
            ? new Vector3(center.X + x, 0f, center.Z + z - (span / 2f))
            : new Vector3(x, 0f, z);
    }

    /// <summary>
    /// Uses only the spacing of the new object: a tree may stand 5 metres from a building, though
    /// two buildings need 10. A distance of exactly the spacing is free.
    /// </summary>
    private bool IsFree(Vector3 place, float spacing)
    {
        foreach (var taken in placedObjectWorldPositions)
        {
            if (Vector3.DistanceSquared(taken, place) < spacing * spacing)
                return false;
        }

        return true;
    }

    private readonly record struct Kind(SceneObject[] Prefabs, float DistanceFromEdge, float Depth, float Spacing);
}
