using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;

namespace Engine.Rendering;

/// <summary>Shows a mesh where its object stands.</summary>
public sealed class MeshRenderer : Component
{
    private readonly List<Material> ownMaterials = [];

    [Serialized]
    private PropertyValues? values;

    public Mesh? Mesh { get; set; }

    /// <summary>A simpler mesh for shadows, reflections and low quality; the mesh itself when there is none.</summary>
    public Mesh? ReducedMesh { get; set; }

    /// <summary>One for each part of the mesh; further parts take the last.</summary>
    public Material[] Materials { get; set; } = [];

    /// <summary>The first material, shared with whatever else uses it.</summary>
    public Material? Material
    {
        get => Materials.Length > 0 ? Materials[0] : null;
        set => Materials = value is null ? [] : [value, .. Materials.Skip(1)];
    }

    public bool CastsShadows { get; set; } = true;

    public bool ReceivesShadows { get; set; } = true;

    /// <summary>True for a mesh that never moves; such meshes appear in reflections.</summary>
    public bool IsStatic { get; set; }

    /// <summary>When set, camera motion blur does not affect the mesh.</summary>
    public bool StaysSharp { get; set; }

    /// <summary>Property values that override the materials' for this renderer only.</summary>
    public PropertyValues Values
    {
        get => values ??= new PropertyValues();
        set => values = value;
    }

    public bool HasValues => values is { IsEmpty: false };

    /// <summary>The transform of the previous frame; maintained by the renderer.</summary>
    [NotSerialized]
    public Matrix4x4? LastPlacement { get; set; }

    /// <summary>The box around the mesh in the world.</summary>
    public Bounds Bounds =>
        Mesh is { } mesh ? mesh.Bounds.Transformed(Transform.LocalToWorld) : new Bounds(Transform.Position, Transform.Position);

    /// <summary>A material that only this renderer uses: a copy replaces the shared one on the first call.</summary>
    public Material OwnMaterial(int index = 0)
    {
        if (!ownMaterials.Contains(Materials[index]))
        {
            Materials = [.. Materials];
            Materials[index] = new Material(Materials[index]);
            ownMaterials.Add(Materials[index]);
        }

        return Materials[index];
    }

    protected internal override void OnEnabled() => World.Rendering.MeshList.Add(this);

    protected internal override void OnDisabled() => World.Rendering.MeshList.Remove(this);
}
