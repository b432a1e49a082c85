namespace Engine.UI;

/// <param name="X">Left edge.</param>
/// <param name="Y">Lower edge; UI space has y up.</param>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;

    public float Top => Y + Height;

    public Vector2 Center => new(X + (Width / 2f), Y + (Height / 2f));

    public Vector2 Size => new(Width, Height);

    public static Rect FromEdges(float left, float bottom, float right, float top) => new(left, bottom, right - left, top - bottom);

    public Rect Grown(float by) => Grown(new Vector2(by));

    public Rect Grown(Vector2 by) => new(X - by.X, Y - by.Y, Width + (2f * by.X), Height + (2f * by.Y));

    public bool Contains(Vector2 point) => point.X >= X && point.X < Right && point.Y >= Y && point.Y < Top;

    /// <summary>The distance from a point; 0 when it is inside.</summary>
    public float DistanceTo(Vector2 point) => Vector2.Distance(point, Vector2.Clamp(point, new Vector2(X, Y), new Vector2(Right, Top)));

    public bool Overlaps(Rect other) => Intersect(other) is { Width: > 0f, Height: > 0f };

    /// <summary>What both cover; without width or height when they have nothing in common.</summary>
    public Rect Intersect(Rect other)
    {
        var (left, bottom) = (Math.Max(X, other.X), Math.Max(Y, other.Y));
        return FromEdges(left, bottom, Math.Max(left, Math.Min(Right, other.Right)), Math.Max(bottom, Math.Min(Top, other.Top)));
    }

    /// <summary>The smallest upright rectangle around the transformed one.</summary>
    public Rect Transformed(in Matrix3x2 matrix)
    {
        var center = Vector2.Transform(Center, matrix);
        var reach =
            new Vector2(
                (MathF.Abs(matrix.M11) * Width) + (MathF.Abs(matrix.M21) * Height),
                (MathF.Abs(matrix.M12) * Width) + (MathF.Abs(matrix.M22) * Height)
            ) / 2f;
        return FromEdges(center.X - reach.X, center.Y - reach.Y, center.X + reach.X, center.Y + reach.Y);
    }
}
