using Engine.Drawing;
using Engine.UI.Graphics;

namespace PDLX.Gameplay.Hud;

/// <summary>
/// A ribbon along a quadratic Bézier curve. The head and the tail of its sprite keep their proportions, and the middle stretches. Points are
/// fractions of the graphic's rectangle, from its lower left corner.
/// </summary>
public sealed class UILineBezierGraphic : MeshGraphic
{
    private const int FewestSegments = 2;
    private const int MostSegments = 256;
    private const float SamePointDistanceSquared = 1e-10f;

    public UILineBezierGraphic() => IsHitTarget = false;

    public Vector2 StartNormalized
    {
        get;
        set => SetLook(ref field, value);
    } = new(0.5f, 0f);

    public Vector2 ControlNormalized
    {
        get;
        set => SetLook(ref field, value);
    } = new(0.5f, 0.5f);

    public Vector2 EndNormalized
    {
        get;
        set => SetLook(ref field, value);
    } = Vector2.One;

    /// <summary>Derives the control point from the two ends.</summary>
    public bool AutoControlPoint { get; set; }

    /// <summary>Where the derived control point lies between start and end, from 0 to 1.</summary>
    public float ControlXBlend { get; set; } = 0.5f;

    public float ControlYBlend { get; set; } = 0.5f;

    /// <summary>The right border of the sprite is the head of the ribbon.</summary>
    public Sprite? Sprite
    {
        get;
        set => SetLook(ref field, value);
    }

    public float Thickness
    {
        get;
        set => SetLook(ref field, value);
    } = 4f;

    /// <summary>Multiplies the thickness on the way from start to end.</summary>
    public AnimationCurve ThicknessCurve
    {
        get;
        set => SetLook(ref field, value);
    } = AnimationCurve.Constant(1f);

    /// <summary>Multiplies the colour on the way from start to end.</summary>
    public Gradient? ColorGradient
    {
        get;
        set => SetLook(ref field, value);
    }

    public int Segments
    {
        get;
        set => SetLook(ref field, value);
    } = 32;

    public Vector2 StartPosition
    {
        get => StartNormalized;
        set
        {
            if (IsSame(StartNormalized, value))
                return;

            StartNormalized = value;
            DeriveControlPoint();
        }
    }

    /// <summary>While it is derived, the next change of an end replaces it.</summary>
    public Vector2 ControlPosition
    {
        get => ControlNormalized;
        set
        {
            if (!IsSame(ControlNormalized, value))
                ControlNormalized = value;
        }
    }

    public Vector2 EndPosition
    {
        get => EndNormalized;
        set
        {
            if (IsSame(EndNormalized, value))
                return;

            EndNormalized = value;
            DeriveControlPoint();
        }
    }

    public int NumberOfSegments
    {
        get => Segments;
        set => Segments = Math.Clamp(value, FewestSegments, MostSegments);
    }

    public float ThicknessUnits
    {
        get => Thickness;
        set
        {
            if (!Thickness.IsCloseTo(value))
                Thickness = Math.Max(value, 1f);
        }
    }

    protected override Sprite? MeshSprite => Sprite;

    protected override void BuildMesh(UiMesh mesh)
    {
        var count = Math.Clamp(Segments, FewestSegments, MostSegments);
        Span<Vector2> points = stackalloc Vector2[count + 1];
        Span<float> lengths = stackalloc float[count + 1];
        Trace(points, lengths);
        var texture = new RibbonTexture(Sprite, Thickness, lengths[^1]);
        var (lower, upper) = EdgesAt(points, 0);
        for (var i = 0; i < count; i++)
        {
            var (nextLower, nextUpper) = EdgesAt(points, i + 1);
            var (color, nextColor) = (ColorAt(i / (float)count), ColorAt((i + 1) / (float)count));
            var (u, nextU) = (texture.At(lengths[i]), texture.At(lengths[i + 1]));
            mesh.AddQuad(
                new MeshVertex(lower, color, mesh.Uv(u, 0f)),
                new MeshVertex(upper, color, mesh.Uv(u, 1f)),
                new MeshVertex(nextUpper, nextColor, mesh.Uv(nextU, 1f)),
                new MeshVertex(nextLower, nextColor, mesh.Uv(nextU, 0f))
            );
            (lower, upper) = (nextLower, nextUpper);
        }
    }

    private static bool IsSame(Vector2 left, Vector2 right) => Vector2.DistanceSquared(left, right) < SamePointDistanceSquared;

    private void DeriveControlPoint()
    {
        if (!AutoControlPoint)
            return;

        var blend = Vector2.Clamp(new Vector2(ControlXBlend, ControlYBlend), Vector2.Zero, Vector2.One);
        ControlNormalized = StartNormalized + ((EndNormalized - StartNormalized) * blend);
    }

    /// <summary>Finds the points of the curve and how far each lies along it.</summary>
    private void Trace(Span<Vector2> points, Span<float> lengths)
    {
        var area = Area;
        var size = new Vector2(area.Width.IsCloseTo(0f) ? 1f : area.Width, area.Height.IsCloseTo(0f) ? 1f : area.Height);
        var pivot = Rect.Pivot;
        var (start, control, end) = (ToLocal(StartNormalized), ToLocal(ControlNormalized), ToLocal(EndNormalized));
        for (var i = 0; i < points.Length; i++)
        {
            var t = i / (points.Length - 1f);
            points[i] = Vector2.Lerp(Vector2.Lerp(start, control, t), Vector2.Lerp(control, end, t), t);
            lengths[i] = i == 0 ? 0f : lengths[i - 1] + Vector2.Distance(points[i - 1], points[i]);
        }

        Vector2 ToLocal(Vector2 point) => size * (point - pivot);
    }

    /// <summary>Both edges at a point. Where the ribbon bends they lie further out, so that it keeps its width.</summary>
    private (Vector2 Lower, Vector2 Upper) EdgesAt(ReadOnlySpan<Vector2> points, int index)
    {
        var half = Thickness / 2f * ThicknessCurve.Evaluate(index / (points.Length - 1f));
        var after = Normal(points, Math.Min(index, points.Length - 2));
        var before = Normal(points, Math.Max(index - 1, 0));
        var offset = (index == 0 ? after : before) * half;
        var middle = before + after;
        if (index > 0 && index < points.Length - 1 && middle.Length() >= 1e-5f)
        {
            middle = Vector2.Normalize(middle);
            var stretch = Vector2.Dot(before, middle);
            if (MathF.Abs(stretch) >= 0.001f)
                offset = middle * (half / stretch);
        }

        return (points[index] - offset, points[index] + offset);
    }

    private static Vector2 Normal(ReadOnlySpan<Vector2> points, int segment)
    {
        var way = points[segment + 1] - points[segment];
        var direction = way.Length() < 1e-6f ? Vector2.UnitX : Vector2.Normalize(way);
        return new Vector2(-direction.Y, direction.X);
    }

    private Color ColorAt(float share) => ColorGradient is { } gradient ? Color * gradient.Evaluate(share) : Color;

    /// <summary>Where the parts of a sprite lie along a ribbon.</summary>
    private readonly struct RibbonTexture
    {
        private const float Shortest = 0.0001f;

        private readonly float total;

        // In units along the ribbon, then in shares of the sprite.
        private readonly float tail;
        private readonly float head;
        private readonly float tailShare;
        private readonly float headShare;

        public RibbonTexture(Sprite? sprite, float thickness, float length)
        {
            total = Math.Max(length, Shortest);
            if (sprite is not { Size: { X: > 0f, Y: > 0f } size })
                return;

            headShare = Math.Max(sprite.Border.Right, 0f) / size.X;
            tailShare = Math.Max(1f - headShare, 0f);
            var spriteLength = size.X / size.Y * thickness;
            (tail, head) = (tailShare * spriteLength, headShare * spriteLength);
        }

        private float Middle => Math.Max(total - tail - head, 0f);

        /// <summary>The share of the sprite that is seen at a distance from the ribbon's start.</summary>
        public float At(float distance)
        {
            if (total <= Shortest)
                return 0f;
            if (distance <= tail)
                return tail > Shortest ? tailShare * Math.Clamp(distance / tail, 0f, 1f) : 0f;

            var beyond = distance - tail;
            if (Middle > Shortest && beyond <= Middle)
                return float.Lerp(tailShare, 1f - headShare, Math.Clamp(beyond / Middle, 0f, 1f));
            if (Middle > Shortest)
                beyond -= Middle;
            return head > Shortest ? 1f - headShare + (headShare * Math.Clamp(beyond / head, 0f, 1f)) : 1f - headShare;
        }
    }
}
