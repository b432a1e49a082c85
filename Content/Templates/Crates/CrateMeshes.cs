/*
 * Builds the meshes of one crate look, plus a contents mesh that is the same for every look. The
 * builder carries a current colour that the next shapes take, so the order of colour changes and
 * shapes matters. BuildBox stacks courses with AddRing, mirrors the straps and rivets, then adds
 * the lock and the bars, which set colours of their own. Box and lid have different origins, so
 * whoever joins them must put the lid at the hinge.
 */
using Engine.Rendering.Meshes;
using PDLX.Kit;

namespace PDLX.Content.Templates.Crates;

/// <summary>The box and the lid of a crate, in metres. The front faces -z.</summary>
internal sealed class CrateMeshes(CrateLook look)
{
    public const float Width = 1.5f;
    public const float Height = 0.74f;
    public const float Depth = 0.92f;

    private const float Wall = 0.07f;
    private const float LidHeight = 0.22f;
    private const float StrapX = 0.5f;
    private const float Front = -Depth / 2f;

    /// <summary>
    /// Looks with more than three boards get a painted wall and the others a metal one; in the
    /// present list that makes Bronze, with 4, the only painted one.
    /// </summary>
    private readonly uint wall =
        look.Planks > 3 ? Gloss.Paint(Color.FromHex(look.Wall), 0.3f) : Gloss.Metal(Color.FromHex(look.Wall), 0.5f);
    private readonly uint strap = Gloss.Metal(Color.FromHex(look.Strap), 0.85f);
    private readonly uint iron = Gloss.Metal(Color.FromHex(0x241C19), 0.6f);

    /// <summary>Its origin is the middle of its floor.</summary>
    public Mesh BuildBox()
    {
        var mesh = new MeshBuilder { Color = wall };
        // Each board is centred in its share of the height and made 8 mm lower, which leaves a
        // groove between courses. Three boards get 0.247 each, so they are 0.239 high and centred
        // at 0.123, 0.37 and 0.617.
        var board = Height / look.Planks;
        for (var plank = 0; plank < look.Planks; plank++)
            AddRing(mesh, (plank + 0.5f) * board, board - 0.008f, 0f);

        mesh.Color = strap;
        AddRing(mesh, 0.04f, 0.08f, 0.02f);
        AddRing(mesh, Height - 0.03f, 0.07f, 0.02f);
        mesh.AddMirrored(half =>
        {
            half.Color = strap;
            half.RoundedBox(new Vector3((Width / 2f) - 0.03f, Height / 2f, Front + 0.03f), new Vector3(0.12f, Height, 0.12f), 0.025f);
            half.RoundedBox(new Vector3(StrapX, Height / 2f, Front), new Vector3(0.13f, Height, 0.05f), 0.015f);
            half.Color = look.Gem is { } gem ? Gloss.Paint(Color.FromHex(gem), 1f) : iron;
            for (var rivet = 0; rivet < 3; rivet++)
                half.Sphere(new Vector3(StrapX, 0.17f + (rivet * 0.2f), Front - 0.02f), look.Gem is null ? 0.024f : 0.036f, corners: 8);
        });
        AddLock(mesh);
        AddBars(mesh);
        return mesh.Build($"{look.Name} crate");
    }

    /// <summary>Its origin is the middle of the hinge.</summary>
    public Mesh BuildLid()
    {
        var mesh = new MeshBuilder { Color = wall };
        // The lid extends from the hinge at z = 0 forwards to -Depth, so a turn about x swings its
        // front edge while the rear one stays put.
        var middle = new Vector3(0f, LidHeight / 2f, -Depth / 2f);
        mesh.RoundedBox(middle, new Vector3(Width, LidHeight, Depth), 0.06f);
        mesh.Color = strap;
        mesh.AddMirrored(half =>
        {
            half.RoundedBox(middle with { X = StrapX }, new Vector3(0.13f, LidHeight + 0.04f, Depth + 0.05f), 0.03f);
            half.RoundedBox(middle with { X = (Width / 2f) - 0.03f }, new Vector3(0.12f, LidHeight + 0.04f, Depth + 0.05f), 0.04f);
        });
        mesh.RoundedBox(new Vector3(0f, 0.07f, -Depth - 0.01f), new Vector3(0.16f, 0.16f, 0.05f), 0.02f);
        return mesh.Build($"{look.Name} lid");
    }

    /// <summary>The glowing surface that fills an open crate.</summary>
    public static Mesh BuildContents()
    {
        var mesh = new MeshBuilder { Color = Gloss.Paint(Color.Black, 0f) };
        // The top face lies at Height - 0.03, just below the rim, and twice the wall's thickness
        // is taken off so that it fits between the walls.
        mesh.Box(new Vector3(0f, Height - 0.08f, 0f), new Vector3(Width - (2f * Wall), 0.1f, Depth - (2f * Wall)));
        return mesh.Build("crate contents");
    }

    /// <summary>One course of all four walls.</summary>
    private static void AddRing(MeshBuilder mesh, float y, float height, float proud)
    {
        foreach (var side in (float[])[-1f, 1f])
        {
            // Proud is shared by both faces: 0.02 lets a strap stand 0.01 out of the boards,
            // inside and outside, which keeps their surfaces from coinciding.
            mesh.RoundedBox(new Vector3(0f, y, side * (Depth - Wall) / 2f), new Vector3(Width + proud, height, Wall + proud), 0.015f);
            mesh.RoundedBox(new Vector3(side * (Width - Wall) / 2f, y, 0f), new Vector3(Wall + proud, height, Depth + proud), 0.015f);
        }
    }

    /// <summary>The game's three leaning bars.</summary>
    private static void AddBars(MeshBuilder mesh)
    {
        for (var bar = 0; bar < 3; bar++)
        {
            mesh.Color = Gloss.Paint(Palette.Heat.Evaluate(bar / 2f), 0.8f);
            // The turn comes first, about the bar's own middle; after the translation it would
            // swing the bar around the crate's origin.
            var place = Matrix4x4.CreateRotationZ(-Lettering.Lean) * Matrix4x4.CreateTranslation(0.2f + (bar * 0.075f), 0.24f, Front);
            mesh.AddPlaced(place, static bars => bars.RoundedBox(Vector3.Zero, new Vector3(0.05f, 0.24f, 0.03f), 0.008f));
        }
    }

    private void AddLock(MeshBuilder mesh)
    {
        var middle = new Vector3(0f, Height - 0.2f, Front);
        mesh.Color = iron;
        mesh.RoundedBox(middle, new Vector3(0.26f, 0.28f, 0.08f), 0.025f);
        mesh.Color = Gloss.Paint(look.Gem is { } gem ? Color.FromHex(gem) : Palette.Amber, 1f);
        // Deeper than the plate behind it, 0.12 against 0.08 about the same middle, so it stands
        // 0.02 out of it.
        mesh.RoundedBox(middle, new Vector3(0.09f, 0.15f, 0.12f), 0.02f);
    }
}
