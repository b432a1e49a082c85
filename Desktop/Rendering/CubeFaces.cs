namespace PDLX.Desktop.Rendering;

/// <summary>The six directions in which a place is seen all around, in the order of a cube texture.</summary>
internal static class CubeFaces
{
    public const int Count = 6;
    public const int Columns = 3;
    public const int Rows = 2;

    /// <summary>The face that looks at the ground.</summary>
    public const int Down = 3;

    private static readonly (Vector3 Ahead, Vector3 Up)[] Faces =
    [
        (Vector3.UnitX, Vector3.UnitY),
        (-Vector3.UnitX, Vector3.UnitY),
        (Vector3.UnitY, -Vector3.UnitZ),
        (-Vector3.UnitY, Vector3.UnitZ),
        (Vector3.UnitZ, Vector3.UnitY),
        (-Vector3.UnitZ, Vector3.UnitY),
    ];

    /// <summary>From the world to a square picture that covers a quarter turn.</summary>
    public static Matrix4x4 View(int face, Vector3 eye, float near, float far)
    {
        var (ahead, up) = Faces[face];
        var right = Vector3.Cross(up, ahead);
        var turn = new Matrix4x4(right.X, up.X, ahead.X, 0f, right.Y, up.Y, ahead.Y, 0f, right.Z, up.Z, ahead.Z, 0f, 0f, 0f, 0f, 1f);
        var project = new Matrix4x4(
            1f,
            0f,
            0f,
            0f,
            0f,
            1f,
            0f,
            0f,
            0f,
            0f,
            (far + near) / (far - near),
            1f,
            0f,
            0f,
            -2f * far * near / (far - near),
            0f
        );
        return Matrix4x4.CreateTranslation(-eye) * turn * project;
    }
}
