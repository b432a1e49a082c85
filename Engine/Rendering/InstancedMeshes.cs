using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;

namespace Engine.Rendering;

/// <summary>The transforms of a mesh's instances. Create it once and draw it every frame, because the renderer caches it.</summary>
/// <param name="matrices">From the mesh to the world.</param>
public sealed class InstanceBatch(string name, Matrix4x4[] matrices) : GraphicsAsset(name)
{
    /// <summary>More copies than this need another batch.</summary>
    public const int MaxInstances = 1023;

    public Matrix4x4[] Matrices { get; } =
        matrices.Length <= MaxInstances
            ? matrices
            : throw new ArgumentException($"'{name}' has {matrices.Length} instances; a batch holds {MaxInstances}.", nameof(matrices));
}

/// <summary>Many copies of one part of a mesh, drawn in a single call.</summary>
public readonly record struct InstancedMeshes(Mesh Mesh, Material Material, InstanceBatch Batch, Bounds Bounds)
{
    /// <summary>A simpler mesh for reflections and low quality.</summary>
    public Mesh? ReducedMesh { get; init; }

    public int SubMesh { get; init; }

    public int Layer { get; init; }

    public bool CastsShadows { get; init; }

    public bool ReceivesShadows { get; init; }
}
