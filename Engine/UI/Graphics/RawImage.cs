using Engine.Rendering.Materials;

namespace Engine.UI.Graphics;

/// <summary>Shows a texture with pixels of its own: what a camera sees, a video, a downloaded picture.</summary>
public sealed class RawImage : MeshGraphic
{
    public Texture? Texture
    {
        get;
        set => SetLook(ref field, value);
    }

    /// <summary>The part of the texture that is shown, in fractions of it.</summary>
    public Rect UvRect
    {
        get;
        set => SetLook(ref field, value);
    } = new(0f, 0f, 1f, 1f);

    protected override Texture? MeshTexture => Texture;

    /// <summary>A camera stores its rows from the bottom up, and painted textures from the top down.</summary>
    protected override void BuildMesh(UiMesh mesh) =>
        mesh.AddRect(Area, Color, Texture is RenderTexture ? new Rect(UvRect.X, 1f - UvRect.Y, UvRect.Width, -UvRect.Height) : UvRect);
}
