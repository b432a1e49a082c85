using Engine.Drawing;
using Engine.Rendering.Materials;

namespace Engine.UI.Graphics;

/// <summary>A graphic made of quads, which <see cref="IMeshModifier"/> components on its object may change.</summary>
public abstract class MeshGraphic : Graphic
{
    private static readonly UiMesh Mesh = new();

    /// <summary>What the quads show parts of; plain colours when there is neither a sprite nor a texture.</summary>
    protected virtual Sprite? MeshSprite => null;

    protected virtual Texture? MeshTexture => null;

    /// <summary>What the sprite fills; its picture is painted for this size.</summary>
    protected virtual Rect MeshArea => Area;

    /// <summary>Fills an empty mesh. The graphic's colour goes into the vertices.</summary>
    protected abstract void BuildMesh(UiMesh mesh);

    protected internal sealed override void Paint(Painter painter)
    {
        Mesh.Begin(painter);
        if (MeshTexture is { } texture)
            Mesh.SetPicture(new AtlasRegion(0, Vector2.UnitY, Vector2.UnitX), texture);
        else if (MeshSprite is { } sprite)
            Mesh.SetPicture(painter.Find(sprite, Mesh.OnWholePixels(MeshArea)), null);
        BuildMesh(Mesh);
        foreach (var component in SceneObject.ComponentList)
        {
            if (component is IMeshModifier modifier && component.IsActiveAndEnabled)
                modifier.ModifyMesh(Mesh);
        }

        Mesh.Paint(painter);
    }
}
