using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using Lattix.Util.Logging;

namespace PDLX.Shared;

/// <summary>Draws a whole grandstand of people as copies of one mesh, in batches that each cover a small part of it.</summary>
public sealed class SeatedCrowdRenderer : Component
{
    private readonly List<InstancedMeshes> batches = [];

    /// <summary>What the batches were built from. Sorting thousands of people each time a menu page shows them would drop a frame.</summary>
    private (Matrix4x4[] Seats, Matrix4x4 ToWorld, Mesh Mesh, Material Material, int BatchSize)? builtFrom;

    public Mesh? CrowdMesh { get; set; }

    /// <summary>A simpler one for reflections and low quality.</summary>
    public Mesh? ReducedCrowdMesh { get; set; }

    public Material? CrowdMaterial { get; set; }

    public int SubMeshCount { get; set; } = 1;

    public bool CastsShadows { get; set; }

    public bool ReceivesShadows { get; set; }

    public int MaxInstancesPerBatch
    {
        get;
        set => field = Math.Clamp(value, 1, InstanceBatch.MaxInstances);
    } = InstanceBatch.MaxInstances;

    /// <summary>The transform of each spectator, relative to this object.</summary>
    public Matrix4x4[] LocalMatrices { get; set; } = [];

    public int InstanceCount => LocalMatrices.Length;

    public bool HasBakedData => InstanceCount > 0;

    /// <summary>What is drawn each frame.</summary>
    public IReadOnlyList<InstancedMeshes> Batches => batches;

    /// <summary>Takes its spectators from the objects below, if there are any. All of them look like the first one.</summary>
    public void CollectInstances(bool disableSourceRenderers)
    {
        MeshRenderer[] sources = [.. SceneObject.GetComponentsInChildren<MeshRenderer>(includeInactive: true)];
        if (sources.Length == 0)
            return;

        var seated = Array.FindAll(sources, static source => source.Mesh is not null);
        var toLocal = Transform.WorldToLocal;
        LocalMatrices = Array.ConvertAll(seated, source => source.Transform.LocalToWorld * toLocal);
        CrowdMesh = seated.FirstOrDefault()?.Mesh;
        if (seated is [var model, ..])
        {
            ReducedCrowdMesh = model.ReducedMesh;
            CrowdMaterial = model.Material;
            SubMeshCount = Math.Max(1, model.Mesh!.SubMeshes.Count);
            (CastsShadows, ReceivesShadows) = (model.CastsShadows, model.ReceivesShadows);
        }

        foreach (var source in seated)
            source.IsEnabled &= !disableSourceRenderers;
    }

    /// <summary>Sorts places along a curve that visits neighbours one after another, so that each run of them covers a compact area.</summary>
    public static void SortByMorton(Matrix4x4[] world)
    {
        if (world.Length < 2)
            return;

        var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        foreach (var matrix in world)
            (min, max) = (Vector2.Min(min, PlaceOf(matrix)), Vector2.Max(max, PlaceOf(matrix)));

        var span = Vector2.Max(max - min, new Vector2(1e-5f));
        var keys = Array.ConvertAll(
            world,
            matrix =>
            {
                var share = (PlaceOf(matrix) - min) / span * ushort.MaxValue;
                return SpreadBits(Quantise(share.X)) | (SpreadBits(Quantise(share.Y)) << 1);
            }
        );
        Array.Sort(keys, world);

        static Vector2 PlaceOf(in Matrix4x4 matrix) => new(matrix.M41, matrix.M43);

        static uint Quantise(float value) => (uint)Math.Clamp(value, 0f, ushort.MaxValue);
    }

    /// <summary>Puts a zero bit between each two of the lower sixteen bits.</summary>
    public static uint SpreadBits(uint value)
    {
        value &= 0x0000FFFF;
        value = (value | (value << 8)) & 0x00FF00FF;
        value = (value | (value << 4)) & 0x0F0F0F0F;
        value = (value | (value << 2)) & 0x33333333;
        return (value | (value << 1)) & 0x55555555;
    }

    protected override void OnEnabled() => Prepare();

    protected override void Start()
    {
        var left = SceneObject.GetComponentsInChildren<MeshRenderer>().Count();
        if (left > 0)
            Log.E($"'{Name}' still has {left} crowd objects of their own. Bake them before the game runs.");
    }

    protected override void Update()
    {
        foreach (var batch in batches)
            World.Rendering.DrawInstanced(batch);
    }

    private void Prepare()
    {
        if (!HasBakedData)
            CollectInstances(disableSourceRenderers: true);
        if (!HasBakedData || CrowdMesh is null || CrowdMaterial is null)
            return;

        CrowdMaterial.IsInstanced = true;
        var source = (LocalMatrices, Transform.LocalToWorld, CrowdMesh, CrowdMaterial, MaxInstancesPerBatch);
        if (builtFrom == source)
            return;

        builtFrom = source;
        BuildBatches(CrowdMesh, CrowdMaterial);
    }

    private void BuildBatches(Mesh mesh, Material material)
    {
        batches.Clear();
        var toWorld = Transform.LocalToWorld;
        var world = Array.ConvertAll(LocalMatrices, matrix => matrix * toWorld);
        SortByMorton(world);

        // The bounds of the places alone would not cover the people on them.
        var margin = new Vector3(mesh.Bounds.Size.Length());
        foreach (var part in world.Chunk(MaxInstancesPerBatch))
        {
            // Lower rows hide parts of the upper ones, which then need not be drawn.
            Array.Sort(part, static (left, right) => left.M42.CompareTo(right.M42));
            var bounds = part.Aggregate(Bounds.Empty, static (bounds, matrix) => bounds.With(matrix.Translation)).Expanded(margin);
            var batch = new InstanceBatch(Name, part);
            for (var subMesh = 0; subMesh < SubMeshCount; subMesh++)
            {
                batches.Add(
                    new InstancedMeshes(mesh, material, batch, bounds)
                    {
                        ReducedMesh = ReducedCrowdMesh,
                        SubMesh = subMesh,
                        Layer = SceneObject.Layer,
                        CastsShadows = CastsShadows,
                        ReceivesShadows = ReceivesShadows,
                    }
                );
            }
        }
    }
}
