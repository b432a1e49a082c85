/*
 * Samples the spline at even steps and turns the cross-sections into two meshes: one to be seen,
 * handed to the MeshRenderer, and one for collisions, offered as ColliderMesh. OnEnabled finds the
 * components, subscribes to spline changes and builds for the first time; after that
 * OnSplineChanged calls GenerateTrack. Both passes go through GenerateMeshData, which only
 * collects data, and Fill writes it into mesh objects that are kept and reused. Setting a property
 * rebuilds nothing, so call GenerateTrack afterwards.
 */
using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using Engine.Splines;
using Lattix.Util.Logging;

namespace PDLX.Shared;

/// <summary>Builds the mesh of a strip with walls along the spline on its object, and rebuilds it whenever the spline changes.</summary>
public sealed class DynamicRaceTrack : Component
{
    /// <summary>
    /// Lower limit in metres for SamplingResolution, so that zero or a negative value cannot break
    /// the division that gives the sample count.
    /// </summary>
    private const float FinestSampling = 0.01f;

    private static readonly Color Grey = new(0.5f, 0.5f, 0.5f);

    private SplineContainer? splineContainer;
    private MeshRenderer? meshRenderer;
    private Mesh? generatedMesh;
    private Mesh? colliderMesh;

    public float TrackWidth { get; set; } = 5f;

    public float TrackThickness { get; set; } = 0.5f;

    /// <summary>Metres between two cross-sections.</summary>
    public float SamplingResolution { get; set; } = 0.1f;

    /// <summary>The material of the deck, which is grey without one.</summary>
    public Material? TrackMaterial { get; set; }

    public bool AddLeftWall { get; set; } = true;

    public bool AddRightWall { get; set; } = true;

    public float WallHeight { get; set; } = 1f;

    public float WallThickness { get; set; } = 0.3f;

    /// <summary>The material of the walls, which look like the deck without one.</summary>
    public Material? WallMaterial { get; set; }

    public bool AddColliderLeftWall { get; set; } = true;

    public bool AddColliderRightWall { get; set; } = true;

    public float ColliderWallHeight { get; set; } = 1.1f;

    public float ColliderWallThickness { get; set; } = 0.35f;

    /// <summary>The collision mesh, without the faces that nothing can touch; null without a spline.</summary>
    public Mesh? ColliderMesh { get; private set; }

    /// <summary>
    /// Looks at the visible walls only; the collider's have their own switches.
    /// </summary>
    private bool HasWall => AddLeftWall || AddRightWall;

    public void GenerateTrack()
    {
        // Without a spline of at least two knots there is nothing to build. The meshes are emptied
        // but kept for the next build, while the renderer and ColliderMesh let go of them.
        if (splineContainer?.Spline is not { Knots.Count: >= 2 } spline)
        {
            generatedMesh?.Clear();
            colliderMesh?.Clear();
            meshRenderer?.Mesh = ColliderMesh = null;
            return;
        }

        // Counts cross-sections, not gaps: 300 m at 0.5 gives 600 samples with 599 gaps of about
        // 0.501 m. At least two are needed, because GenerateMeshData divides by samples - 1.
        var samples = Math.Max(2, (int)MathF.Ceiling(spline.Length / Math.Max(SamplingResolution, FinestSampling)));
        var shown = GenerateMeshData(
            spline,
            samples,
            AddLeftWall,
            AddRightWall,
            generateUvs: true,
            isForCollider: false,
            WallHeight,
            WallThickness
        );
        generatedMesh ??= new Mesh("RaceTrack_Generated_WithWalls");
        // UpdateMaterials uses the same condition to choose between one and two materials, so
        // change both together.
        shown.Fill(generatedMesh, hasOwnWalls: WallMaterial is not null && HasWall);
        meshRenderer?.Mesh = generatedMesh;
        UpdateMaterials();

        var solid = GenerateMeshData(
            spline,
            samples,
            AddColliderLeftWall,
            AddColliderRightWall,
            generateUvs: false,
            isForCollider: true,
            ColliderWallHeight,
            ColliderWallThickness
        );
        // After the first build this is the same mesh object each time, refilled in place.
        ColliderMesh = colliderMesh ??= new Mesh("RaceTrack_ColliderMesh");
        solid.Fill(colliderMesh, hasOwnWalls: false);
    }

    /// <param name="samples">How many cross-sections, from end to end.</param>
    /// <param name="isForCollider">Leaves out the faces that nothing can touch.</param>
    public TrackMeshData GenerateMeshData(
        Spline spline,
        int samples,
        bool generateLeftWall,
        bool generateRightWall,
        bool generateUvs,
        bool isForCollider,
        float currentWallHeight,
        float currentWallThickness
    )
    {
        // The deck's size comes from the properties for both meshes; only the walls differ by
        // argument.
        var data = new TrackMeshData
        {
            Width = TrackWidth,
            Thickness = TrackThickness,
            HasLeftWall = generateLeftWall,
            HasRightWall = generateRightWall,
            HasUvs = generateUvs,
            IsForCollider = isForCollider,
            WallHeight = currentWallHeight,
            WallThickness = currentWallThickness,
        };
        for (var i = 0; i < samples; i++)
        {
            // Runs from 0 to 1 with both ends included: five samples give 0, 0.25, 0.5, 0.75 and
            // 1.
            var t = i / (samples - 1f);
            if (spline.TryEvaluate(t, out var position, out var tangent, out var up))
                data.Add(position, IsLong(tangent) ? tangent : BorrowTangent(spline, i, samples), up);
            else
                Log.E($"Failed to evaluate spline at t={t} for mesh generation. Skipping segment.");
        }

        return data;
    }

    public void UpdateMaterials()
    {
        if (meshRenderer is null)
            return;

        var deck = TrackMaterial ?? GetDefaultMaterial();
        meshRenderer.Materials = WallMaterial is not null && HasWall ? [deck, WallMaterial] : [deck];
    }

    protected override void OnEnabled()
    {
        splineContainer = GetComponent<SplineContainer>();
        meshRenderer = GetComponent<MeshRenderer>();
        // The event belongs to the type, not to one spline, so OnDisabled has to unsubscribe.
        // Changes made while disabled go unnoticed, which is why the track is built anew right
        // after this.
        Spline.Changed += OnSplineChanged;
        GenerateTrack();
    }

    protected override void OnDisabled() => Spline.Changed -= OnSplineChanged;

    /// <summary>
    /// Compares the squared length, so the limit is a length of 0.01.
    /// </summary>
    private static bool IsLong(Vector3 tangent) => tangent.LengthSquared() >= 1e-4f;

    /// <summary>At a corner the tangent is zero, so the neighbouring sample's is used.</summary>
    private static Vector3 BorrowTangent(Spline spline, int sample, int samples)
    {
        // The sample before is preferred; if it can be evaluated but is also too short, the
        // world's Z axis is used at once. The sample after serves only the first sample, or when
        // the one before cannot be evaluated.
        if (sample > 0 && spline.TryEvaluate((sample - 1f) / (samples - 1f), out _, out var before, out _))
            return IsLong(before) ? before : Vector3.UnitZ;
        return spline.TryEvaluate((sample + 1f) / (samples - 1f), out _, out var after, out _) && IsLong(after) ? after : Vector3.UnitZ;
    }

    /// <summary>
    /// Creates a new material on each call, and throws if the shader cannot be found.
    /// </summary>
    private static Material GetDefaultMaterial() =>
        new(Shader.Find("Solid") ?? throw new InvalidOperationException("No shader for plain surfaces is loaded.")) { Color = Grey };

    private void OnSplineChanged(Spline spline, int knotIndex)
    {
        // Changes to other splines arrive here too and must not trigger a rebuild.
        if (spline == splineContainer?.Spline)
            GenerateTrack();
    }
}
