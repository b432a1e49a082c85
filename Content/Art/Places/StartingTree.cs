/*
 * Builds the meshes of a starting tree: one for the case with its foot and hoods, and one for the
 * bulbs of a single row, which can thus be shown apart from the others. Both, and the places for
 * the glare, take their positions from the same column, height and front constants, so they stay
 * aligned when one of these changes. Each call works on its own builder.
 */
using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Places;

/// <summary>The lights that start the race, with a column for each lane. It stands on its foot and looks towards -z.</summary>
public static class StartingTree
{
    private const float ColumnX = 0.2f;
    private const float BulbRadius = 0.1f;
    private const float SmallBulbRadius = 0.045f;
    private const float FrontZ = -0.17f;

    private static readonly uint Case = Gloss.Paint(Color.FromHex(0x15151A), 0.5f);
    private static readonly uint Foot = Gloss.Paint(Color.FromHex(0xE9B51E), 0.3f);

    /// <summary>From the top: staged, three times amber, green, red.</summary>
    private static readonly float[] Heights = [2.86f, 2.58f, 2.31f, 2.04f, 1.77f, 1.5f];

    public static Mesh BuildCase()
    {
        var tree = new MeshBuilder { Color = Case };
        tree.Box(new Vector3(0f, 0.7f, 0f), new Vector3(0.12f, 1.4f, 0.12f));
        tree.RoundedBox(new Vector3(0f, 2.2f, 0.02f), new Vector3(0.13f, 1.7f, 0.16f), 0.03f, 2);
        tree.RoundedBox(new Vector3(0f, 3.14f, 0.02f), new Vector3(0.74f, 0.28f, 0.3f), 0.05f, 2);
        foreach (var side in (float[])[-1f, 1f])
        {
            tree.RoundedBox(new Vector3(ColumnX * side, 2.17f, 0.02f), new Vector3(0.29f, 1.62f, 0.26f), 0.04f, 2);
            // Skips the staged row, whose small bulbs get no hood.
            foreach (var height in Heights.AsSpan(1))
                AddHood(tree, new Vector3(ColumnX * side, height, FrontZ + 0.06f));
        }

        tree.RoundedBox(new Vector3(0f, 0.06f, 0f), new Vector3(0.86f, 0.12f, 0.5f), 0.03f, 2);
        tree.Color = Foot;
        tree.Box(new Vector3(0f, 0.15f, 0f), new Vector3(0.8f, 0.07f, 0.42f));
        return tree.Build("starting tree");
    }

    /// <param name="row">From the top. Both lanes see the same.</param>
    public static Mesh BuildBulbs(int row)
    {
        // The row must be from 0 to 5, as it indexes the heights.
        var bulbs = new MeshBuilder();
        foreach (var side in (float[])[-1f, 1f])
        {
            if (row > 0)
            {
                AddBulb(bulbs, new Vector3(ColumnX * side, Heights[row], FrontZ + 0.05f), BulbRadius);
                continue;
            }

            // The staged row has two small bulbs in each lane, 0.065 to either side of the column:
            // at x 0.135 and 0.265 for the right one.
            AddBulb(bulbs, new Vector3((ColumnX * side) - 0.065f, Heights[row], FrontZ + 0.05f), SmallBulbRadius);
            AddBulb(bulbs, new Vector3((ColumnX * side) + 0.065f, Heights[row], FrontZ + 0.05f), SmallBulbRadius);
        }

        return bulbs.Build("bulbs");
    }

    /// <summary>Where the glare of a row hangs, for both lanes.</summary>
    public static Vector3[] GlarePlaces(int row) => [new(-ColumnX, Heights[row], FrontZ), new(ColumnX, Heights[row], FrontZ)];

    private static void AddBulb(MeshBuilder bulbs, Vector3 place, float radius)
    {
        // Flattens the sphere first and moves it after; the other way round, the scale would also
        // shrink the place's z.
        bulbs.Placement = Matrix4x4.CreateScale(1f, 1f, 0.55f) * Matrix4x4.CreateTranslation(place);
        bulbs.Sphere(Vector3.Zero, radius, 14);
        // The builder keeps its placement, so it would otherwise hold for whatever is added next.
        bulbs.Placement = Matrix4x4.Identity;
    }

    /// <summary>Keeps the sun off a bulb.</summary>
    private static void AddHood(MeshBuilder tree, Vector3 place)
    {
        const int steps = 6;
        for (var i = 0; i < steps; i++)
        {
            var (from, to) = (At(i), At(i + 1));
            var depth = new Vector3(0f, 0f, -0.13f);
            // Each strip is added twice with opposite winding, so that it has a face above and one
            // below.
            tree.Quad(from, to, to + depth, from + depth);
            tree.Quad(from + depth, to + depth, to, from);
        }

        Vector3 At(int step)
        {
            // Half a circle from x -0.12 over the top, at step 3, to x 0.12, which leaves the hood
            // open below.
            var (sin, cos) = MathF.SinCos(MathF.PI * step / steps);
            return place + new Vector3(-cos * (BulbRadius + 0.02f), sin * (BulbRadius + 0.02f), 0f);
        }
    }
}
