using Engine.Rendering;
using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;

namespace PDLX.Desktop.Rendering;

/// <summary>One draw call to come: a part of a mesh, many copies of it, or quads from the frame's own buffer.</summary>
internal struct DrawItem
{
    public Material Material;
    public PropertyValues? Values;
    public Mesh? Mesh;
    public SubMesh Part;
    public InstanceBatch? Batch;
    public int FirstQuad;
    public int QuadCount;

    /// <summary>None for copies and quads.</summary>
    public MeshRenderer? Renderer;
    public Matrix4x4 World;
    public bool StaysSharp;
    public bool IsUnshadowed;
}
