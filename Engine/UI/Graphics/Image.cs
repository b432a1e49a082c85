using Engine.Drawing;
using Engine.UI.Layout;

namespace Engine.UI.Graphics;

public enum FillMethod
{
    /// <summary>All of the picture is shown.</summary>
    None,

    /// <summary>Fills from the left, or from the right when reversed.</summary>
    Horizontal,

    /// <summary>Fills from the bottom, or from the top when reversed.</summary>
    Vertical,

    /// <summary>Round the centre from the top, clockwise unless reversed.</summary>
    Radial,
}

/// <summary>
/// Shows a sprite, or a plain rectangle without one. A sprite with borders keeps their width and stretches between them.
/// </summary>
public class Image : MeshGraphic, ILayoutElement
{
    public Sprite? Sprite
    {
        get;
        set => SetPicture(ref field, value);
    }

    /// <summary>Shown in place of the sprite while it is set.</summary>
    public Sprite? OverrideSprite
    {
        get;
        set => SetPicture(ref field, value);
    }

    public Sprite? ShownSprite => OverrideSprite ?? Sprite;

    /// <summary>Makes the picture as large as fits without distorting it.</summary>
    public bool PreservesAspect
    {
        get;
        set => SetLook(ref field, value);
    }

    public FillMethod FillMethod
    {
        get;
        set => SetLook(ref field, value);
    }

    public bool IsFillReversed
    {
        get;
        set => SetLook(ref field, value);
    }

    /// <summary>The share of the picture that is shown, 0 to 1.</summary>
    public float FillAmount
    {
        get;
        set => SetLook(ref field, Math.Clamp(value, 0f, 1f));
    } = 1f;

    /// <summary>Colours from one edge to the other; they multiply the graphic's own.</summary>
    public Gradient? Gradient
    {
        get;
        set => SetLook(ref field, value);
    }

    /// <summary>The gradient runs upwards instead of to the right.</summary>
    public bool IsGradientVertical
    {
        get;
        set => SetLook(ref field, value);
    } = true;

    /// <summary>The gradient ends where the fill does, and not at the end of the whole picture.</summary>
    public bool IsGradientFilled
    {
        get;
        set => SetLook(ref field, value);
    }

    /// <summary>Shears the shape about its centre, top to the right.</summary>
    public float LeanDegrees
    {
        get;
        set => SetLook(ref field, value);
    }

    float ILayoutElement.PreferredWidth => NaturalSize.X;

    float ILayoutElement.PreferredHeight => NaturalSize.Y;

    protected sealed override Sprite? MeshSprite => ShownSprite;

    protected override float Overhang => (ShownSprite?.Margin ?? 0f) + (LeanDegrees == 0f ? 0f : Area.Height / 2f);

    protected sealed override Rect MeshArea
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

    /// <summary>What the layout is told: a stretching picture needs room for its borders only.</summary>
    private Vector2 NaturalSize =>
        ShownSprite switch
        {
            null => Vector2.Zero,
            { Border: { IsNone: false } border } => new Vector2(border.Left + border.Right, border.Bottom + border.Top),
            var sprite => sprite.Size,
        };

    protected override void BuildMesh(UiMesh mesh)
    {
        var softness = mesh.SoftnessUnder(LeanDegrees);
        var area = mesh.OnWholePixels(MeshArea);
        if (ShownSprite is { } sprite)
            mesh.AddSprite(sprite, area, Color, softness);
        else
            mesh.AddBox(area, Color, softness);

        if (Gradient is not null)
            Shade(mesh, area, Gradient);
        if (FillMethod != FillMethod.None && FillAmount < 1f)
            Fill(mesh, area);
        if (LeanDegrees != 0f)
            mesh.Transform(FlatTransforms.Lean(area.Center, LeanDegrees));
    }

    protected internal override bool IsHit(Vector2 point)
    {
        var area = Area;
        return area.Contains(Vector2.Transform(point, FlatTransforms.Lean(area.Center, -LeanDegrees)));
    }

    /// <summary>One band between each two neighbouring stops, and one of even colour outside the last on either side.</summary>
    private void Shade(UiMesh mesh, Rect area, Gradient gradient)
    {
        var (axis, start, length) = IsGradientVertical ? (Vector2.UnitY, area.Y, area.Height) : (Vector2.UnitX, area.X, area.Width);
        if (IsGradientFilled)
            length *= FillAmount;
        var stops = gradient.Stops;
        Span<MeshSlice> bands = stackalloc MeshSlice[stops.Count + 1];
        var (from, color) = (float.NegativeInfinity, stops[0].Color);
        for (var i = 0; i < stops.Count; i++)
        {
            var to = start + (stops[i].At * length);
            bands[i] = MeshSlice.Band(axis, from, to, color, stops[i].Color);
            (from, color) = (to, stops[i].Color);
        }

        bands[^1] = MeshSlice.Band(axis, from, float.PositiveInfinity, color, color);
        mesh.Slice(bands);
    }

    private void Fill(UiMesh mesh, Rect area)
    {
        if (FillAmount <= 0f)
        {
            mesh.Clear();
            return;
        }

        if (FillMethod == FillMethod.Radial)
        {
            FillRound(mesh, area.Center);
            return;
        }

        var (axis, start, length) =
            FillMethod == FillMethod.Vertical ? (Vector2.UnitY, area.Y, area.Height) : (Vector2.UnitX, area.X, area.Width);
        mesh.Slice([
            IsFillReversed
                ? MeshSlice.Band(axis, start + ((1f - FillAmount) * length), float.PositiveInfinity, Color.White, Color.White)
                : MeshSlice.Band(axis, float.NegativeInfinity, start + (FillAmount * length), Color.White, Color.White),
        ]);
    }

    private void FillRound(UiMesh mesh, Vector2 center)
    {
        // A wedge spans half a turn at most; more than that is made of two.
        var (end, half) = (Direction(FillAmount), Direction(Math.Min(FillAmount, 0.5f)));
        var first = Wedge(Vector2.UnitY, half);
        if (FillAmount <= 0.5f)
            mesh.Slice([first]);
        else
            mesh.Slice([first, Wedge(half, end)]);

        Vector2 Direction(float share)
        {
            var (sin, cos) = MathF.SinCos(share * MathF.Tau);
            return new Vector2(IsFillReversed ? -sin : sin, cos);
        }

        MeshSlice Wedge(Vector2 from, Vector2 to) => IsFillReversed ? MeshSlice.Wedge(center, to, from) : MeshSlice.Wedge(center, from, to);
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
