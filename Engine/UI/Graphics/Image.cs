using Engine.Drawing;
using Engine.UI.Layout;

namespace Engine.UI.Graphics;

public enum FillMethod
{
    /// <summary>All of the picture is shown.</summary>
    None,

    /// <summary>From the left, or from the right when reversed.</summary>
    Horizontal,

    /// <summary>From below, or from above when reversed.</summary>
    Vertical,

    /// <summary>Round the centre from the top, clockwise unless reversed.</summary>
    Radial,
}

/// <summary>
/// Shows a sprite, or a plain rectangle without one. A sprite with borders keeps their width and stretches between them.
/// </summary>
public class Image : MeshGraphic, ILayoutElement
{
    public Sprite? Sprite { get; set => SetPicture(ref field, value); }

    /// <summary>Shown in place of the sprite while it is set.</summary>
    public Sprite? OverrideSprite { get; set => SetPicture(ref field, value); }

    public Sprite? ShownSprite => OverrideSprite ?? Sprite;

    /// <summary>Makes the picture as large as fits without distorting it.</summary>
    public bool PreservesAspect { get; set => SetLook(ref field, value); }

    public FillMethod FillMethod { get; set => SetLook(ref field, value); }

    public bool IsFillReversed { get; set => SetLook(ref field, value); }

    /// <summary>The share of the picture that is shown, 0 to 1.</summary>
    public float FillAmount { get; set => SetLook(ref field, Math.Clamp(value, 0f, 1f)); } = 1f;

    /// <summary>Colours from one edge to the other; they multiply the graphic's own.</summary>
    public Gradient? Gradient { get; set => SetLook(ref field, value); }

    /// <summary>The gradient runs upwards instead of to the right.</summary>
    public bool IsGradientVertical { get; set => SetLook(ref field, value); } = true;

    /// <summary>Shears the shape about its centre, top to the right.</summary>
    public float LeanDegrees { get; set => SetLook(ref field, value); }

    /// <summary>1 adds the colours to what lies behind, as light does; 0 covers it.</summary>
    public float Glow { get; set => SetLook(ref field, value); }

    float ILayoutElement.PreferredWidth => NaturalSize.X;

    float ILayoutElement.PreferredHeight => NaturalSize.Y;

    protected sealed override Sprite? MeshSprite => ShownSprite;

    /// <summary>What the layout is told: a stretching picture needs room for its borders only.</summary>
    private Vector2 NaturalSize => ShownSprite switch
    {
        null => Vector2.Zero,
        { Border: { IsNone: false } border } => new Vector2(border.Left + border.Right, border.Bottom + border.Top),
        var sprite => sprite.Size,
    };

    public void SetNativeSize()
    {
        if (ShownSprite is { } sprite)
            Rect.SetSize(sprite.Size);
    }

    protected override void BuildMesh(UiMesh mesh)
    {
        var area = ShownArea;
        if (ShownSprite is { } sprite)
            mesh.AddSprite(sprite, area, Color);
        else
            mesh.AddRect(area, Color);
    }

    private Rect ShownArea
    {
        get
        {
            var area = Area;
            if (!PreservesAspect || ShownSprite is not { Size: { X: > 0f, Y: > 0f } natural })
                return area;

            var size = natural * Math.Min(area.Width / natural.X, area.Height / natural.Y);
            var corner = new Vector2(area.X, area.Y) + ((area.Size - size) / 2f);
            return new Rect(corner.X, corner.Y, size.X, size.Y);
        }
    }

    private void SetPicture(ref Sprite? picture, Sprite? value)
    {
        if (ReferenceEquals(picture, value))
            return;

        picture = value;
        MarkDirty();
        MarkLayoutDirty();
    }
}
