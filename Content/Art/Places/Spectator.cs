using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using PDLX.Content.Art.Shaders;

namespace PDLX.Content.Art.Places;

/// <summary>People, looking towards -x. White cloth becomes a shirt of its own for each of them.</summary>
public static class Spectator
{
    private static readonly uint Cloth = Gloss.Paint(Color.White);
    private static readonly uint Skin = Gloss.Paint(Color.FromHex(0xC08C6A));
    private static readonly uint Hair = Gloss.Paint(Color.FromHex(0x3A2A22));
    private static readonly uint Trousers = Gloss.Paint(Color.FromHex(0x2C3040));

    public static Material Material { get; } = new(ShaderFiles.Surface("Crowd"), "crowd");

    /// <summary>From the height of the seat's foot.</summary>
    public static Mesh Seated { get; } = BuildSeated();

    /// <summary>Four triangles, which do from where most people are seen.</summary>
    public static Mesh SeatedReduced { get; } = BuildReduced(0.24f);

    public static Mesh Standing { get; } = BuildStanding();

    private static Mesh BuildSeated()
    {
        var person = new MeshBuilder { Color = Trousers };
        Block(person, new Vector3(-0.22f, 0.31f, 0f), new Vector3(0.36f, 0.13f, 0.3f), 1f);
        person.Color = Cloth;
        Block(person, new Vector3(0f, 0.5f, 0f), new Vector3(0.2f, 0.5f, 0.3f), 1.12f);
        foreach (var side in (float[])[-1f, 1f])
            Block(person, new Vector3(-0.07f, 0.52f, 0.2f * side), new Vector3(0.17f, 0.4f, 0.07f), 0.9f);
        AddHead(person, 0.88f);
        return person.Build("spectator");
    }

    private static Mesh BuildReduced(float foot)
    {
        var person = new MeshBuilder { Color = Cloth };
        person.Quad(new Vector3(0f, foot, 0.21f), new Vector3(0f, foot + 0.54f, 0.23f), new Vector3(0f, foot + 0.54f, -0.23f), new Vector3(0f, foot, -0.21f));
        person.Color = Skin;
        person.Quad(new Vector3(-0.02f, foot + 0.55f, 0.09f), new Vector3(-0.02f, foot + 0.79f, 0.09f), new Vector3(-0.02f, foot + 0.79f, -0.09f), new Vector3(-0.02f, foot + 0.55f, -0.09f));
        return person.Build("spectator, reduced");
    }

    private static Mesh BuildStanding()
    {
        var person = new MeshBuilder { Color = Trousers };
        foreach (var side in (float[])[-1f, 1f])
            Block(person, new Vector3(0f, 0.42f, 0.1f * side), new Vector3(0.17f, 0.84f, 0.16f), 1.1f);
        person.Color = Cloth;
        Block(person, new Vector3(0f, 1.1f, 0f), new Vector3(0.24f, 0.6f, 0.4f), 1.12f);
        foreach (var side in (float[])[-1f, 1f])
            Block(person, new Vector3(-0.03f, 1.1f, 0.27f * side), new Vector3(0.12f, 0.58f, 0.1f), 1.1f);
        AddHead(person, 1.54f);
        return person.Build("person");
    }

    private static void AddHead(MeshBuilder person, float height)
    {
        person.Color = Skin;
        Block(person, new Vector3(-0.01f, height, 0f), new Vector3(0.16f, 0.18f, 0.14f), 1f);
        person.Color = Hair;
        Block(person, new Vector3(0.02f, height + 0.1f, 0f), new Vector3(0.18f, 0.08f, 0.16f), 0.8f);
    }

    /// <summary>A box without its lower side, which nobody sees.</summary>
    /// <param name="top">How much wider it is at the top.</param>
    private static void Block(MeshBuilder person, Vector3 center, Vector3 size, float top)
    {
        var (low, high) = (center.Y - (size.Y / 2f), center.Y + (size.Y / 2f));
        var (x, z) = (size.X / 2f, size.Z / 2f);
        Vector3[] foot = [At(-x, low, -z, 1f), At(x, low, -z, 1f), At(x, low, z, 1f), At(-x, low, z, 1f)];
        Vector3[] head = [At(-x, high, -z, top), At(x, high, -z, top), At(x, high, z, top), At(-x, high, z, top)];
        for (var i = 0; i < 4; i++)
        {
            var next = (i + 1) % 4;
            person.Quad(foot[i], head[i], head[next], foot[next]);
        }

        person.Quad(head[0], head[3], head[2], head[1]);

        Vector3 At(float aside, float height, float along, float scale) => new(center.X + (aside * scale), height, center.Z + (along * scale));
    }
}
