namespace PDLX.Content.Scenes.Tracks;

/// <summary>Draws many copies of a mesh where they were put once and for all.</summary>
public sealed class Copies : Component
{
    public required InstancedMeshes Meshes { get; set; }

    protected override void Update() => World.Rendering.DrawInstanced(Meshes);
}
