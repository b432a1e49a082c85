namespace PDLX.Content.Art.Cars;

public enum BodyView
{
    Left,
    Right,
    Top,
    Front,
    Rear,

    /// <summary>The outside of the wing's left end plate; its origin is the plate's rear lower corner.</summary>
    WingLeft,
    WingRight,
}

/// <summary>
/// Where each side of a body lies on its painted pictures. Texture position is real position, so windows, numbers and flames are plain
/// drawing in metres; left and right have a place each, so that lettering reads rightly on both.
/// </summary>
/// <param name="RearEnd">The rearmost point that the pictures show; they reach 6.9 m from there.</param>
public sealed record BodyViews(float RearEnd = -1.7f)
{
    /// <summary>Pixels along each side of a picture.</summary>
    public const int PictureSize = 2048;

    public const float PixelsPerMeter = 296f;

    private const float SideHeight = 1.62f;
    private const float HalfWidth = 1.1f;
    private const float PlateLength = 1.1f;

    /// <summary>The part of the picture that belongs to a view, in pixels, y down.</summary>
    public static (float Left, float Top, float Right, float Bottom) RegionOf(BodyView view)
    {
        const float side = SideHeight * PixelsPerMeter;
        const float width = HalfWidth * 2f * PixelsPerMeter;
        const float lowest = (side * 2f) + width;
        const float plates = (width * 2f) + 4f;
        const float plate = (PlateLength * PixelsPerMeter) + 8f;
        return view switch
        {
            BodyView.Left => (0f, 0f, PictureSize, side),
            BodyView.Right => (0f, side, PictureSize, side * 2f),
            BodyView.Top => (0f, side * 2f, PictureSize, lowest),
            BodyView.Front => (0f, lowest, width, PictureSize),
            BodyView.Rear => (width, lowest, width * 2f, PictureSize),
            BodyView.WingLeft => (plates, lowest, plates + plate, PictureSize),
            _ => (plates + plate, lowest, PictureSize, PictureSize),
        };
    }

    /// <summary>
    /// From metres to pixels, y down. A side's metres are (z, y), the top's (z, x), front's and rear's (x, y), all as seen from
    /// outside with y up.
    /// </summary>
    public Matrix3x2 ToPicture(BodyView view)
    {
        const float s = PixelsPerMeter;
        const float sideRow = SideHeight * s;
        const float bottom = PictureSize - 4f;
        const float plates = (HalfWidth * 4f * s) + 8f;
        return view switch
        {
            // Seen from the left the nose points left, from the right it points right.
            BodyView.Left => new Matrix3x2(-s, 0f, 0f, -s, PictureSize + (RearEnd * s), sideRow),
            BodyView.Right => new Matrix3x2(s, 0f, 0f, -s, -RearEnd * s, sideRow * 2f),
            BodyView.Top => new Matrix3x2(s, 0f, 0f, s, -RearEnd * s, (sideRow * 2f) + (HalfWidth * s)),
            BodyView.Front => new Matrix3x2(-s, 0f, 0f, -s, HalfWidth * s, bottom),
            BodyView.Rear => new Matrix3x2(s, 0f, 0f, -s, HalfWidth * s * 3f, bottom),
            BodyView.WingLeft => new Matrix3x2(-s, 0f, 0f, -s, plates + (PlateLength * s), bottom),
            _ => new Matrix3x2(s, 0f, 0f, -s, plates + (PlateLength * s) + 8f, bottom),
        };
    }

    /// <summary>The texture coordinates of a point of the body.</summary>
    public Vector2 Uv(BodyView view, Vector3 point)
    {
        var flat = view switch
        {
            BodyView.Top => new Vector2(point.Z, point.X),
            BodyView.Front or BodyView.Rear => new Vector2(point.X, point.Y),
            _ => new Vector2(point.Z, point.Y),
        };
        var pixel = Vector2.Transform(flat, ToPicture(view)) / PictureSize;
        return pixel with { Y = 1f - pixel.Y };
    }
}
