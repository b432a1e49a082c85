using Engine.Drawing;
using Engine.UI;
using Engine.UI.Graphics;

namespace Engine.Rendering;

/// <summary>
/// Shows a sprite where its object stands, with the object's place as its centre. It is seen through the main camera; meshes before it hide it.
/// </summary>
public sealed class SpriteRenderer : Component, ISortable
{
    public Sprite? Sprite { get; set; }

    public Color Color { get; set; } = Color.White;

    /// <summary>How many of the sprite's units make a metre.</summary>
    public float UnitsPerMeter { get; set; } = 100f;

    public SortingLayer SortingLayer { get; set; } = SortingLayer.Default;

    public int SortOrder { get; set; }

    void IScreenLayer.Paint(Painter painter)
    {
        if (Sprite is not { } sprite || Color.A <= 0f || World.Rendering.MainCamera is not { } camera || !camera.Sees(SceneObject.Layer))
            return;

        var region = painter.Find(sprite);
        var size = sprite.Size;
        var area = new Rect(-size.X / 2f, -size.Y / 2f, size.X, size.Y).Grown(sprite.Margin);
        var quad = painter.AddInScene(1, region.Page);
        painter.SetQuad(quad, area, region.UvMin, region.UvMax, Color, Color);

        var toClipSpace = Matrix4x4.CreateScale(1f / UnitsPerMeter) * Transform.LocalToWorld * camera.View * camera.Projection;
        var screen = World.Platform.Screen;
        PaintedQuads.Project(quad, toClipSpace, new Vector2(screen.Width, screen.Height));
    }

    protected internal override void OnEnabled() => World.Layers.Add(this);

    protected internal override void OnDisabled() => World.Layers.Remove(this);
}
