namespace Engine.UI.Graphics;

/// <summary>A straight line that divides the plane; the side that its normal points to is kept.</summary>
internal readonly record struct MeshEdge(Vector2 Normal, float Distance)
{
    public static MeshEdge Through(Vector2 point, Vector2 normal) => new(normal, Vector2.Dot(point, normal));

    public float Side(Vector2 point) => Vector2.Dot(point, Normal) - Distance;
}

/// <summary>What lies between two edges, with a colour that runs from the one to the other and multiplies the mesh's own.</summary>
internal readonly record struct MeshSlice(MeshEdge From, MeshEdge To, Color FromColor, Color ToColor)
{
    /// <summary>Far enough to hold everything.</summary>
    private const float Endless = 1e6f;

    /// <summary>The corners that a quad can have after it was cut twice.</summary>
    public const int MostCorners = 6;

    /// <summary>Creates the slice between two positions along an axis.</summary>
    public static MeshSlice Band(Vector2 axis, float from, float to, Color fromColor, Color toColor) =>
        new(new MeshEdge(axis, Math.Max(from, -Endless)), new MeshEdge(-axis, -Math.Min(to, Endless)), fromColor, toColor);

    /// <summary>Up to half a turn about a point, clockwise from one direction to another.</summary>
    public static MeshSlice Wedge(Vector2 center, Vector2 from, Vector2 to) =>
        new(
            MeshEdge.Through(center, new Vector2(from.Y, -from.X)),
            MeshEdge.Through(center, new Vector2(-to.Y, to.X)),
            Color.White,
            Color.White
        );

    /// <summary>Cuts a corner list down to this slice.</summary>
    /// <param name="corners">Holds <see cref="MostCorners"/>; the first ones are given.</param>
    /// <returns>How many corners are left.</returns>
    public int Cut(Span<MeshVertex> corners, int count)
    {
        count = Keep(corners, count, From);
        count = Keep(corners, count, To);
        for (var i = 0; i < count; i++)
        {
            var (before, after) = (From.Side(corners[i].Position), To.Side(corners[i].Position));
            var way = before + after;
            corners[i].Color *= way <= 0f ? FromColor : Color.Lerp(FromColor, ToColor, before / way);
        }

        return count;
    }

    private static int Keep(Span<MeshVertex> corners, int count, MeshEdge edge)
    {
        Span<MeshVertex> kept = stackalloc MeshVertex[MostCorners];
        var next = 0;
        for (var i = 0; i < count; i++)
        {
            var (here, there) = (corners[i], corners[(i + 1) % count]);
            var (side, otherSide) = (edge.Side(here.Position), edge.Side(there.Position));
            if (side >= 0f)
                kept[next++] = here;
            if (side * otherSide < 0f)
                kept[next++] = Between(here, there, side / (side - otherSide));
        }

        kept[..next].CopyTo(corners);
        return next;
    }

    private static MeshVertex Between(in MeshVertex from, in MeshVertex to, float share) =>
        new(Vector2.Lerp(from.Position, to.Position, share), Color.Lerp(from.Color, to.Color, share), Vector2.Lerp(from.Uv, to.Uv, share));
}
