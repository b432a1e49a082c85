using Engine.Drawing;
using Engine.Rendering.Materials;

namespace Engine.UI.Graphics;

/// <summary>A graphic made of quads. Components on its object that modify meshes have the last word.</summary>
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
        Mesh.Begin(painter, FindPicture(painter), MeshTexture);
        BuildMesh(Mesh);
        foreach (var component in SceneObject.ComponentList)
        {
            if (component is IMeshModifier modifier && component.IsActiveAndEnabled)
                modifier.ModifyMesh(Mesh);
        }

        Mesh.Paint(painter);
    }

    private AtlasRegion FindPicture(Painter painter)
    {
        if (MeshTexture is not null)
            return new AtlasRegion(0, Vector2.UnitY, Vector2.UnitX);

        return MeshSprite is { } sprite ? painter.Find(sprite, MeshArea) : painter.Atlas.White;
    }
}
