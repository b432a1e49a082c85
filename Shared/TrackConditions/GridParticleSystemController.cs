/*
 * Keeps rain systems only in the grid cells that the camera's view touches. Each frame it collects
 * the visible cells, retires the systems of cells that left the view and then fills the new cells.
 * The order matters: systems retired first go to the pool and can serve new cells in the same
 * frame. A system is either in the dictionary of active cells or in the pool, never both. The
 * weight scales the emission rate that Start reads from the prefab.
 */
using Lattix.Util.Logging;

namespace PDLX.Shared.TrackConditions;

/// <summary>
/// Simulates rain only where the camera looks. Space is divided into cells; each visible cell gets a particle system, which is reused when
/// the cell leaves the view.
/// </summary>
public sealed class GridParticleSystemController : Component, IWeightedTrackCondition
{
    private const int Corners = 4;

    private readonly Dictionary<Cell, ParticleSystem> activeCellSystems = [];
    private readonly Queue<ParticleSystem> systemPool = new();
    private readonly HashSet<Cell> cellsRequiredThisFrame = [];
    private readonly List<Cell> cellsToRemove = [];
    private readonly Plane[] frustumPlanes = new Plane[6];
    private float initialEmissionRate;
    private float currentWeight = 1f;

    /// <summary>The main camera unless set.</summary>
    public Camera? TargetCamera { get; set; }

    public Vector3 CellSize { get; set; } = new(25f, 50f, 25f);

    /// <summary>How far ahead it rains, in metres.</summary>
    public float RainFarPlane { get; set; } = 100f;

    /// <summary>The rain of one cell.</summary>
    public ParticleSystem? RainParticleSystemPrefab { get; set; }

    /// <summary>The cells in which it rains.</summary>
    public IReadOnlyCollection<Cell> ActiveCells => activeCellSystems.Keys;

    public void SetWeight(float weight)
    {
        // Clamped, so that a weight outside 0 to 1 can neither reverse the rain nor exceed the
        // prefab's rate.
        currentWeight = Math.Clamp(weight, 0f, 1f);
        foreach (var system in activeCellSystems.Values)
            system.EmissionRate = currentWeight * initialEmissionRate;
    }

    protected override void Start()
    {
        TargetCamera ??= World.Rendering.MainCamera;
        if (RainParticleSystemPrefab is { } prefab)
        {
            initialEmissionRate = prefab.EmissionRate;
            return;
        }

        Log.E("GridRainController: 'Rain Particle System Prefab' must be assigned.");
        // Update relies on the prefab being set, so the component is switched off without one.
        IsEnabled = false;
    }

    protected override void Update()
    {
        if (!TargetCamera.IsAlive())
            return;

        UpdateRequiredCells(TargetCamera);
        DeactivateUnusedCells();
        ActivateRequiredCells(RainParticleSystemPrefab!);
    }

    private void UpdateRequiredCells(Camera camera)
    {
        cellsRequiredThisFrame.Clear();
        camera.GetPlanes(frustumPlanes);
        var view = CalculateFrustumBounds(camera);
        // The box around the view also holds cells outside the slanted view, so each cell in this
        // range is tested against the planes below.
        var (low, high) = (WorldToCellCoords(view.Min), WorldToCellCoords(view.Max));

        // Cells below the ground stay dry.
        for (var x = low.X; x <= high.X; x++)
        {
            for (var y = Math.Max(low.Y, 0); y <= high.Y; y++)
            {
                for (var z = low.Z; z <= high.Z; z++)
                {
                    if (GetCellBounds(new Cell(x, y, z)).IsInside(frustumPlanes))
                        cellsRequiredThisFrame.Add(new Cell(x, y, z));
                }
            }
        }
    }

    private void DeactivateUnusedCells()
    {
        cellsToRemove.Clear();
        foreach (var (cell, system) in activeCellSystems)
        {
            if (cellsRequiredThisFrame.Contains(cell))
                continue;

            system.SceneObject.IsActive = false;
            systemPool.Enqueue(system);
            // Noted here and removed after the loop, so the dictionary does not change while it is
            // enumerated.
            cellsToRemove.Add(cell);
        }

        foreach (var cell in cellsToRemove)
            activeCellSystems.Remove(cell);
    }

    private void ActivateRequiredCells(ParticleSystem prefab)
    {
        foreach (var cell in cellsRequiredThisFrame)
        {
            if (activeCellSystems.ContainsKey(cell))
                continue;

            // A copy is made only when the pool is empty, so there are as many systems as cells
            // were ever active at once.
            if (!systemPool.TryDequeue(out var system))
                system = prefab.SceneObject.Copy().GetComponent<ParticleSystem>()!;
            Fill(cell, system);
            activeCellSystems[cell] = system;
        }
    }

    /// <summary>Drops start at the top of the cell and live until they reach its bottom.</summary>
    private void Fill(Cell cell, ParticleSystem system)
    {
        system.IsPrewarmed = true;
        // With cells 50 high and a speed of 25, a drop lives 2 seconds. A speed of zero or less
        // leaves the lifetime as it was, which also avoids a division by zero.
        if (system.StartSpeed.Constant is > 0f and var speed)
            system.StartLifetime = CellSize.Y / speed;
        // SetWeight reaches only active systems, so one from the pool may still carry the rate of
        // an older weight.
        system.EmissionRate = initialEmissionRate * currentWeight;
        system.Shape = EmitterShape.Rectangle;
        system.ShapeScale = new Vector3(CellSize.X, CellSize.Z, 0f);
        // The turn by 90 degrees about X lays the emitter flat, so its local Y spans the cell's Z,
        // and its local Z points down. A negative Z offset of half the height thus lifts it from
        // the centre to the top.
        system.ShapeOffset = new Vector3(0f, 0f, -CellSize.Y / 2f);

        system.SceneObject.SetParent(SceneObject, keepWorldPlacement: false);
        system.Transform.Position = GetCellBounds(cell).Center;
        system.Transform.LocalEulerAngles = new Vector3(90f, 0f, 0f);
        system.SceneObject.IsActive = true;
        system.Play();
    }

    private Bounds CalculateFrustumBounds(Camera camera)
    {
        // The first four corners are those of the near plane, the other four lie at the rain's far
        // distance, which replaces the camera's own far plane.
        Span<Vector3> corners = stackalloc Vector3[Corners * 2];
        camera.GetCorners(camera.NearClip, corners);
        camera.GetCorners(RainFarPlane, corners[Corners..]);
        var bounds = Bounds.Empty;
        foreach (var corner in corners)
            bounds = bounds.With(corner);
        return bounds;
    }

    private Cell WorldToCellCoords(Vector3 point)
    {
        var cell = point / CellSize;
        // Floor rounds towards negative infinity, which a plain cast would not: x = -3 with cells
        // of 25 gives -0.12 and so cell -1, not 0.
        return new Cell((int)MathF.Floor(cell.X), (int)MathF.Floor(cell.Y), (int)MathF.Floor(cell.Z));
    }

    /// <summary>
    /// Adding half a cell moves from the corner to the centre: cell (1, 0, -1) of size (25, 50, 25)
    /// is centred at (37.5, 25, -12.5).
    /// </summary>
    private Bounds GetCellBounds(Cell cell) =>
        Bounds.FromCenter(CellSize * (new Vector3(cell.X, cell.Y, cell.Z) + new Vector3(0.5f)), CellSize);

    /// <summary>Counts cells from the world's origin.</summary>
    public readonly record struct Cell(int X, int Y, int Z);
}
