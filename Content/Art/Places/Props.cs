/*
 * Builds the props of a place by name, each from coloured boxes, tubes, lathed profiles and noisy
 * lumps. Build looks the name up in a table of methods and runs the one it finds twice, each time
 * on a fresh MeshBuilder, for a full and a reduced mesh. The methods work by setting the builder's
 * Color and Placement, which hold for the shapes added after them, so the order of their
 * statements matters. Sizes are in metres and y points up.
 */
using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using PDLX.Content.Art.Shaders;

namespace PDLX.Content.Art.Places;

/// <summary>Buildings and plants that stand around a strip. A new one is a line in the list and a method that builds it, standing on y 0.</summary>
public static class Props
{
    private const float ReducedDetail = 0.5f;

    /// <summary>
    /// One material serves all props, so their differences in colour and gloss have to come from
    /// the mesh, through MeshBuilder.Color.
    /// </summary>
    private static readonly Material Plain = new(ShaderFiles.Surface("Solid"), "props");

    /// <summary>
    /// The keys are compared exactly, including case, with the name given to Build.
    /// </summary>
    private static readonly Dictionary<string, Action<MeshBuilder>> Builders = new()
    {
        ["Warehouse"] = AddWarehouse,
        ["Cabin"] = AddCabin,
        ["Billboard"] = AddBillboard,
        ["WaterTower"] = AddWaterTower,
        ["Cactus"] = AddCactus,
        ["Boulder"] = AddBoulder,
        ["Scrub"] = AddScrub,
        ["Fir"] = AddFir,
        ["Maple"] = AddMaple,
    };

    /// <summary>A template to copy; all copies share their mesh.</summary>
    public static SceneObject Build(string name)
    {
        // A misspelt name fails here, and the message lists the names that would have worked.
        if (!Builders.TryGetValue(name, out var add))
            throw new KeyNotFoundException($"There is no prop '{name}', but {string.Join(", ", Builders.Keys)}.");

        var prop = new SceneObject(name);
        // Both meshes are built at once, and a second call with the same name builds them again.
        // Keep the result and copy it instead of calling Build for every prop.
        prop.AddComponent(
            new MeshRenderer
            {
                Mesh = Shape(1f),
                ReducedMesh = Shape(ReducedDetail),
                Materials = [Plain],
                IsStatic = true,
            }
        );
        return prop;

        // A new builder for each level of detail keeps the last Color and Placement of one run out
        // of the next.
        Mesh Shape(float detail)
        {
            var builder = new MeshBuilder(detail);
            add(builder);
            return builder.Build(name);
        }
    }

    // Buildings

    private static void AddWarehouse(MeshBuilder house)
    {
        house.Color = Paint(0x8F8474);
        // Box takes its centre and its full size, so half the height as y puts the walls on the
        // ground: 2.2 for 4.4.
        house.Box(new Vector3(0f, 2.2f, 0f), new Vector3(9f, 4.4f, 14f));
        house.Color = Paint(0x5E6570, 0.3f);
        // The roof starts at the top of the walls and is 0.6 wider and longer than they are, which
        // leaves eaves of 0.3 all round.
        AddGable(house, 9.6f, 14.6f, 4.4f, 1.7f);
        house.Color = Paint(0x3E4650, 0.2f);
        foreach (var side in (float[])[-1f, 1f])
        {
            // Doors and windows are thin slabs centred on the wall's plane. Half of their 0.1
            // sticks out, so they never share a surface with the wall.
            house.Box(new Vector3(0f, 1.6f, 7f * side), new Vector3(4.2f, 3.2f, 0.1f));
            for (var z = -4.5f; z <= 4.5f; z += 3f)
                house.Box(new Vector3(4.5f * side, 3f, z), new Vector3(0.1f, 0.8f, 1.4f));
        }
    }

    private static void AddCabin(MeshBuilder house)
    {
        house.Color = Paint(0x7A5434);
        house.Box(new Vector3(0f, 1.4f, 0f), new Vector3(5f, 2.8f, 6.4f));
        house.Color = Paint(0x47352C);
        // The eaves hang 0.1 below the top of the walls, but reach 0.6 beyond them. Above the
        // wall, at x 2.5, the roof is already at about 3.1 and clears the 2.8 of the wall.
        AddGable(house, 6.2f, 7.4f, 2.7f, 2.1f);
        house.Color = Paint(0xE9D9A8, 0.4f);
        foreach (var side in (float[])[-1f, 1f])
        {
            house.Box(new Vector3(2.5f * side, 1.6f, 1.4f), new Vector3(0.06f, 0.9f, 1f));
            house.Box(new Vector3(2.5f * side, 1.6f, -1.4f), new Vector3(0.06f, 0.9f, 1f));
        }

        house.Color = Paint(0x6D6A66);
        // The chimney runs from 3.2 to 5.4: its foot is hidden under the slope and its top stands
        // 0.6 above the ridge at 4.8.
        house.Box(new Vector3(1.4f, 4.3f, 1.8f), new Vector3(0.7f, 2.2f, 0.7f));
    }

    /// <summary>Its two faces stand across the strip when it is turned by no or half a turn.</summary>
    private static void AddBillboard(MeshBuilder board)
    {
        board.Color = Paint(0x4A4C54, 0.3f);
        board.Tube(new Vector3(-2.6f, 0f, 0f), new Vector3(-2.6f, 5f, 0f), 0.16f, 6);
        board.Tube(new Vector3(2.6f, 0f, 0f), new Vector3(2.6f, 5f, 0f), 0.16f, 6);
        // Frame, sheet and stripes get thicker in turn, 0.3, 0.4 and 0.44, so each shows in front
        // of the one before on both faces.
        board.Box(new Vector3(0f, 5.8f, 0f), new Vector3(8.2f, 3.2f, 0.3f));
        board.Color = Paint(0xE9E3D6, 0.2f);
        board.Box(new Vector3(0f, 5.8f, 0f), new Vector3(7.8f, 2.8f, 0.4f));
        board.Color = Paint(0xC8302A, 0.2f);
        board.Box(new Vector3(0f, 5.2f, 0f), new Vector3(7.8f, 0.9f, 0.44f));
        board.Color = Paint(0x1F4FA8, 0.2f);
        board.Box(new Vector3(-2f, 6.4f, 0f), new Vector3(2.6f, 0.7f, 0.44f));
    }

    private static void AddWaterTower(MeshBuilder tower)
    {
        tower.Color = Paint(0x6B6E76, 0.3f);
        foreach (var (x, z) in ((float, float)[])[(-1f, -1f), (1f, -1f), (1f, 1f), (-1f, 1f)])
            tower.Tube(new Vector3(2.2f * x, 0f, 2.2f * z), new Vector3(1.5f * x, 9f, 1.5f * z), 0.13f, 5);
        tower.Color = Paint(0xB9B2A2, 0.25f);
        // Lathe turns a profile of (position along x, radius) around the x axis. The quarter turn
        // about z stands that axis upright, so 9 to 14 become heights and the tank begins where
        // the legs end.
        tower.Placement = Matrix4x4.CreateRotationZ(MathF.PI / 2f);
        tower.Lathe([new(9f, 0f), new(9f, 2.3f), new(12.6f, 2.3f), new(14f, 0.2f), new(14f, 0f)], 14);
        tower.Placement = Matrix4x4.Identity;
    }

    /// <summary>
    /// Adds two slopes and two end triangles, without an underside. The ridge lies at height plus
    /// rise, 6.1 for the warehouse, and runs along z.
    /// </summary>
    private static void AddGable(MeshBuilder house, float width, float length, float height, float rise)
    {
        var (x, z) = (width / 2f, length / 2f);
        Vector3 ridgeNear = new(0f, height + rise, -z),
            ridgeFar = new(0f, height + rise, z);
        Vector3 leftNear = new(-x, height, -z),
            leftFar = new(-x, height, z),
            rightNear = new(x, height, -z),
            rightFar = new(x, height, z);
        house.Quad(leftNear, leftFar, ridgeFar, ridgeNear);
        house.Quad(ridgeNear, ridgeFar, rightFar, rightNear);
        // Repeating the last corner turns the quad into a triangle. As with the slopes, the
        // corners run clockwise for a viewer outside.
        house.Quad(leftNear, ridgeNear, rightNear, rightNear);
        house.Quad(rightFar, ridgeFar, leftFar, leftFar);
    }

    // Plants and stones

    private static void AddCactus(MeshBuilder cactus)
    {
        cactus.Color = Paint(0x56703C, 0.1f);
        cactus.Tube([new(0f, -0.1f, 0f), new(0f, 3.1f, 0f), new(0f, 3.35f, 0f)], 0.26f, 8);
        // Both arms start on the trunk's axis, which hides their joints inside it.
        cactus.Tube(MeshBuilder.Bend([new(0f, 1.2f, 0f), new(0.85f, 1.25f, 0f), new(0.9f, 2.5f, 0f)], 3), 0.17f, 7);
        cactus.Tube(MeshBuilder.Bend([new(0f, 1.7f, 0f), new(-0.7f, 1.75f, 0.1f), new(-0.75f, 2.8f, 0.1f)], 3), 0.15f, 7);
    }

    private static void AddBoulder(MeshBuilder stone)
    {
        stone.Color = Paint(0x9A6B4C);
        // The centre lies lower than the vertical radius, so the underside sinks into the ground.
        // The last argument is the seed, and a different one for each lump keeps them from looking
        // alike.
        AddLump(stone, new Vector3(0f, 0.45f, 0f), new Vector3(1.5f, 0.95f, 1.1f), 10, 1f);
        stone.Color = Paint(0x86593F);
        AddLump(stone, new Vector3(1.3f, 0.2f, 0.7f), new Vector3(0.7f, 0.5f, 0.6f), 8, 2f);
    }

    private static void AddScrub(MeshBuilder bush)
    {
        bush.Color = Paint(0x6F7142);
        AddLump(bush, new Vector3(0f, 0.35f, 0f), new Vector3(0.75f, 0.5f, 0.7f), 9, 3f);
        bush.Color = Paint(0x5D6238);
        AddLump(bush, new Vector3(0.6f, 0.25f, 0.35f), new Vector3(0.5f, 0.36f, 0.5f), 8, 4f);
    }

    private static void AddFir(MeshBuilder tree)
    {
        tree.Color = Paint(0x4C3A2C);
        tree.Tube(new Vector3(0f, -0.1f, 0f), new Vector3(0f, 1.5f, 0f), 0.18f, 5);
        uint[] greens = [Paint(0x27432B), Paint(0x2F4F31), Paint(0x386039), Paint(0x44704A)];
        for (var tier = 0; tier < greens.Length; tier++)
        {
            tree.Color = greens[tier];
            // The cone is stood upright first and then turned about y, a little more for each
            // tier, so that the nine corners of the tiers don't line up.
            tree.Placement = Matrix4x4.CreateRotationZ(MathF.PI / 2f) * Matrix4x4.CreateRotationY(tier * 0.4f);
            // Each tier starts below the tip of the one before: the first spans 1.1 to 3.7 and the
            // second begins at 2.6. A fifth colour would add a tier only 0.23 in radius.
            var (foot, width) = (1.1f + (tier * 1.5f), 1.95f - (tier * 0.43f));
            tree.Lathe([new(foot, 0f), new(foot + 0.05f, width), new(foot + 2.6f - (tier * 0.12f), 0f)], 9);
        }

        tree.Placement = Matrix4x4.Identity;
    }

    private static void AddMaple(MeshBuilder tree)
    {
        tree.Color = Paint(0x54402F);
        tree.Tube(new Vector3(0f, -0.1f, 0f), new Vector3(0f, 2.4f, 0f), 0.2f, 6);
        tree.Color = Paint(0x5F7A36);
        AddLump(tree, new Vector3(0f, 3.7f, 0f), new Vector3(1.9f, 1.7f, 1.8f), 12, 5f);
        tree.Color = Paint(0x72893F);
        AddLump(tree, new Vector3(0.7f, 4.7f, -0.3f), new Vector3(1.2f, 1.05f, 1.2f), 10, 6f);
        tree.Color = Paint(0x4F6A30);
        AddLump(tree, new Vector3(-1f, 3.2f, 0.6f), new Vector3(1.1f, 0.9f, 1.1f), 9, 7f);
    }

    /// <summary>Adds an irregular ball.</summary>
    private static void AddLump(MeshBuilder builder, Vector3 center, Vector3 radius, int corners, float seed)
    {
        // The builder has its say in the number of sides, and the rows follow from it: 10 sides
        // give 5 rows, and there are never fewer than 3.
        var sides = builder.Corners(corners, 6);
        var rows = Math.Max(3, sides / 2);
        // Remembered before the grid is added, so that Smooth can start at this lump's own
        // triangles.
        var first = builder.TriangleCount;
        builder.Grid(
            rows + 1,
            sides + 1,
            (row, column) =>
            {
                // Rows climb from the lower pole at -90 degrees to the upper one at 90, and the
                // radius of the ring shrinks to nothing at both.
                var (height, around) = MathF.SinCos((MathF.PI * row / rows) - (MathF.PI / 2f));
                // The remainder gives the extra last column the very same angle as the first,
                // which closes the ball without a crack.
                var (z, x) = MathF.SinCos(MathF.Tau * (column % sides) / sides);
                var normal = new Vector3(x * around, height, z * around);
                // The noise is read by direction, not by row and column, so corners that meet at a
                // pole or at the seam get the same size. A noise of 0.5 gives 1.03 times the
                // radius.
                var size = 0.78f + (0.5f * PerlinNoise.At((normal.X * 1.7f) + (seed * 7f), (normal.Z * 1.7f) + (normal.Y * 1.3f) + seed));
                return new MeshVertex(center + (normal * radius * size), normal);
            }
        );
        builder.Smooth(first, 50f);
    }

    private static uint Paint(uint color, float gloss = 0.05f) => Gloss.Paint(Color.FromHex(color), gloss);
}
