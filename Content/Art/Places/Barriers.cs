using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Places;

/// <summary>What closes the strip off: boards on the walls, and sand at its far end.</summary>
public static class Barriers
{
    private const float BoardLength = 9f;
    private const float BoardHeight = 0.76f;
    private const float SandLength = 40f;

    private static readonly uint Concrete = Gloss.Paint(Color.FromHex(0xC9C6BE), 0.2f);
    private static readonly uint Sand = Gloss.Paint(Color.FromHex(0xA88D62), 0.05f);

    /// <summary>Sponsors along the inner side of both walls.</summary>
    public static Mesh BuildBoards()
    {
        var boards = new MeshBuilder();
        var number = 0;
        for (var z = TrackLayout.NearEndZ; z < TrackLayout.FarEndZ - BoardLength; z += BoardLength, number++)
        {
            const float x = TrackLayout.WallX - 0.03f;
            var (near, far) = (z + 0.06f, z + BoardLength - 0.06f);
            boards.AddBoard(number * 3, new Vector3(-x, 0.07f, near), new Vector3(-x, 0.07f, far), BoardHeight);
            boards.AddBoard((number * 5) + 2, new Vector3(x, 0.07f, far), new Vector3(x, 0.07f, near), BoardHeight);
        }

        return boards.Build("wall boards");
    }

    /// <summary>The walls as people behind them see them, and what stops a car that nothing else has stopped.</summary>
    public static Mesh BuildEnds()
    {
        const float x = TrackLayout.WallX + 0.26f;
        const float length = TrackLayout.FarEndZ - TrackLayout.NearEndZ;
        const float middle = TrackLayout.NearEndZ + (length / 2f);
        var ends = new MeshBuilder { Color = Concrete };
        foreach (var side in (float[])[-1f, 1f])
            ends.Box(new Vector3(x * side, TrackLayout.WallHeight / 2f, middle), new Vector3(0.06f, TrackLayout.WallHeight, length));

        ends.Box(new Vector3(0f, 0.6f, TrackLayout.FarEndZ + SandLength), new Vector3(2f * x, 1.2f, 0.5f));
        ends.Color = Sand;
        ends.Box(new Vector3(0f, -0.1f, TrackLayout.FarEndZ + (SandLength / 2f)), new Vector3(2f * x, 0.3f, SandLength));
        return ends.Build("walls");
    }
}
