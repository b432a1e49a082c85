namespace PDLX.Content.Art.Cars;

/// <summary>The curves of a body shape, ready to be read along z.</summary>
public sealed class BodyCurves
{
    /// <summary>How far the cabin's foot reaches into the body.</summary>
    public const float CabinDepth = 0.06f;

    /// <summary>The shapes of nose and tail fade in over at least this length.</summary>
    private const float EndLength = 0.45f;

    /// <summary>A bow needs so many times its depth, or the skin would fold back onto itself.</summary>
    private const float LengthPerBow = 2.4f;

    private readonly AnimationCurve side;
    private readonly AnimationCurve crown;
    private readonly AnimationCurve nose;
    private readonly AnimationCurve tail;
    private readonly AnimationCurve roof;
    private readonly AnimationCurve glass;

    public BodyCurves(BodyShape shape)
    {
        Shape = shape;
        (Width, Sill, Shoulder, Top) = (
            BodyShape.Curve(shape.Width),
            BodyShape.Curve(shape.Sill),
            BodyShape.Curve(shape.Shoulder),
            BodyShape.Curve(shape.Top)
        );
        (side, crown, nose, tail) = (
            BodyShape.Curve(shape.Side),
            BodyShape.Curve(shape.Crown),
            BodyShape.Curve(shape.Nose),
            BodyShape.Curve(shape.Tail)
        );
        HasCabin = shape is { Roof: not null, Glass: not null };
        (roof, glass) = HasCabin
            ? (BodyShape.Curve(shape.Roof!), BodyShape.Curve(shape.Glass!))
            : (AnimationCurve.Constant(0f), AnimationCurve.Constant(0f));
    }

    public BodyShape Shape { get; }

    public AnimationCurve Width { get; }

    public AnimationCurve Sill { get; }

    public AnimationCurve Shoulder { get; }

    public AnimationCurve Top { get; }

    public bool HasCabin { get; }

    public float Rear => Width.Keys[0].Time;

    public float Front => Width.Keys[^1].Time;

    public float CabinRear => roof.Keys[0].Time;

    public float CabinFront => roof.Keys[^1].Time;

    /// <summary>Where the cabin's side begins.</summary>
    public float CabinFoot(float z) => Shoulder.Evaluate(z) - CabinDepth;

    /// <summary>Height of the roof or screen on the centre line.</summary>
    public float Roof(float z) => Math.Max(roof.Evaluate(z) - CabinDepth, CabinFoot(z) + 0.01f);

    /// <summary>Where the cabin's side turns into the roof.</summary>
    public float CabinEdge(float z)
    {
        var (foot, height) = (CabinFoot(z), Roof(z));
        return height - (0.09f * Math.Clamp((height - foot) / 0.4f, 0f, 1f));
    }

    /// <summary>Half the cabin's width at a height.</summary>
    public float CabinHalfWidth(float z, float y) => glass.Evaluate(z) - (Shape.Lean * (y - CabinFoot(z)) / 0.55f);

    /// <summary>Half the width of the lower body at a height.</summary>
    public float SideX(float z, float y)
    {
        var (low, high) = (Sill.Evaluate(z), Shoulder.Evaluate(z));
        return Width.Evaluate(z) - side.Evaluate(high > low ? (y - low) / (high - low) : 0f);
    }

    /// <param name="share">0 at the shoulder to 1 on the centre line.</param>
    public float TopY(float z, float share)
    {
        var high = Shoulder.Evaluate(z);
        return high + (crown.Evaluate(share) * (Top.Evaluate(z) - high));
    }

    /// <summary>True below the cabin, where a body is open.</summary>
    public bool IsInside(float x, float z, float margin) =>
        HasCabin && z > CabinRear && z < CabinFront && Roof(z) > Top.Evaluate(z) + 0.07f && MathF.Abs(x) < glass.Evaluate(z) - margin;

    /// <summary>Between which places the roof stands higher than this over the body.</summary>
    public (float Rear, float Front) CabinAbove(float height)
    {
        const float step = 0.01f;
        var (rear, front) = (CabinRear, CabinFront);
        while (rear < front && Roof(rear) < Top.Evaluate(rear) + height)
            rear += step;
        while (rear < front && Roof(front) < Top.Evaluate(front) + height)
            front -= step;
        return (rear, front);
    }

    /// <summary>Curves a point of the straight loft as nose and tail ask for.</summary>
    public Vector3 BendEnds(Vector3 point)
    {
        var toFront = FadeIn(Front - point.Z, Shape.Bow);
        var toRear = FadeIn(point.Z - Rear, Shape.TailBow);
        if (toFront <= 0f && toRear <= 0f)
            return point;

        var (low, high) = (Sill.Evaluate(point.Z), Shoulder.Evaluate(point.Z));
        var height = Math.Clamp((point.Y - low) / Math.Max(high - low, 1e-3f), 0f, 1f);
        var across = point.X / Width.Evaluate(point.Z);
        point.Z += toFront * toFront * (nose.Evaluate(height) - (Shape.Bow * across * across));
        point.Z -= toRear * toRear * (tail.Evaluate(height) - (Shape.TailBow * across * across));
        return point;

        static float FadeIn(float fromEnd, float bow) => Math.Clamp(1f - (fromEnd / Math.Max(EndLength, bow * LengthPerBow)), 0f, 1f);
    }
}
