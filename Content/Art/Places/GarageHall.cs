using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Places;

/// <summary>The hall in which players look at their cars. A car stands in its middle.</summary>
public static class GarageHall
{
    private const float Width = 19f;
    private const float Length = 17f;
    private const float Height = 4.8f;
    private const float PanelWidth = 1.6f;

    private static readonly uint Panel = Gloss.Paint(Color.FromHex(0x4A4D57), 0.45f);
    private static readonly uint Seam = Gloss.Paint(Color.FromHex(0x16171B), 0.2f);
    private static readonly uint Dark = Gloss.Paint(Color.FromHex(0x25262C), 0.3f);
    private static readonly uint Chest = Gloss.Paint(Color.FromHex(0xB01B1B), 0.65f);
    private static readonly uint Steel = Gloss.Metal(Color.FromHex(0xC4C8CE), 0.6f);
    private static readonly uint Rubber = Gloss.Paint(Color.FromHex(0x1A1A1C), 0.15f);

    /// <summary>The flat lamps under the ceiling, as shiny things see them.</summary>
    public static IReadOnlyList<LightBox> Lamps { get; } =
    [
        new(new Vector3(-2.6f, Height - 0.2f, 0.6f), new Vector2(1.7f, 8f), new Vector3(3.6f, 3.5f, 3.4f)),
        new(new Vector3(2.6f, Height - 0.2f, 0.6f), new Vector2(1.7f, 8f), new Vector3(3.6f, 3.5f, 3.4f)),
        new(new Vector3(0f, Height - 0.2f, 6.6f), new Vector2(11f, 0.7f), new Vector3(3f, 3.05f, 3.2f)),
        new(new Vector3(0f, Height - 0.2f, -5.6f), new Vector2(11f, 0.7f), new Vector3(3f, 3.05f, 3.2f)),
    ];

    public static Mesh BuildRoom()
    {
        var room = new MeshBuilder();
        ForEachWall((length, place) =>
        {
            room.Placement = place;
            room.Color = Panel;
            room.Quad(new Vector3(-length / 2f, 0f, 0f), new Vector3(-length / 2f, Height, 0f), new Vector3(length / 2f, Height, 0f), new Vector3(length / 2f, 0f, 0f));
            room.Color = Seam;
            for (var x = -length / 2f; x <= length / 2f; x += PanelWidth)
                room.Box(new Vector3(x, Height / 2f, 0f), new Vector3(0.05f, Height, 0.04f));
            room.Color = Dark;
            room.Box(new Vector3(0f, 0.16f, -0.03f), new Vector3(length, 0.32f, 0.08f));
        });

        room.Placement = Matrix4x4.Identity;
        room.Color = Seam;
        room.Quad(new Vector3(-Width / 2f, Height, -Length / 2f), new Vector3(Width / 2f, Height, -Length / 2f), new Vector3(Width / 2f, Height, Length / 2f), new Vector3(-Width / 2f, Height, Length / 2f));
        return room.Build("hall");
    }

    /// <summary>A polished floor to put the car on.</summary>
    public static Mesh BuildFloor()
    {
        var floor = new MeshBuilder();
        floor.Quad(new Vector3(-Width / 2f, 0f, -Length / 2f), new Vector3(-Width / 2f, 0f, Length / 2f), new Vector3(Width / 2f, 0f, Length / 2f), new Vector3(Width / 2f, 0f, -Length / 2f));
        return floor.Build("hall floor");
    }

    /// <summary>The lamps under the ceiling and a white band around the walls.</summary>
    public static Mesh BuildLamps()
    {
        var lamps = new MeshBuilder();
        foreach (var lamp in Lamps)
            lamps.Box(lamp.Center, new Vector3(lamp.Size.X, 0.08f, lamp.Size.Y));
        ForEachWall((length, place) =>
        {
            lamps.Placement = place;
            lamps.Box(new Vector3(0f, 3f, -0.05f), new Vector3(length - 1.6f, 0.42f, 0.05f));
        });
        return lamps.Build("hall lamps");
    }

    /// <summary>A thin line of ember along the walls.</summary>
    public static Mesh BuildGlowLine()
    {
        var line = new MeshBuilder();
        ForEachWall((length, place) =>
        {
            line.Placement = place;
            line.Box(new Vector3(0f, 1.36f, -0.04f), new Vector3(length, 0.045f, 0.05f));
        });
        return line.Build("glow line");
    }

    /// <summary>What a team needs: drawers full of tools, a workbench, and slicks for the next race.</summary>
    public static Mesh BuildWorkshop()
    {
        var workshop = new MeshBuilder();
        foreach (var (x, z, turn) in ((float, float, float)[])[(-9.4f, 2f, 90f), (-9.4f, -0.3f, 90f), (9.4f, 0.4f, -90f), (9.4f, 2.7f, -90f), (-4.6f, 8.4f, 180f), (4.8f, 8.4f, 180f), (-5.6f, -8.4f, 0f), (-3.3f, -8.4f, 0f), (5.4f, -8.4f, 0f)])
        {
            workshop.Placement = Matrix4x4.CreateRotationY(turn * MathF.PI / 180f) * Matrix4x4.CreateTranslation(x, 0f, z);
            AddChest(workshop);
        }

        foreach (var (x, z, count) in ((float, float, int)[])[(8.3f, -3.4f, 4), (8.4f, -4.4f, 3), (-8.3f, 6.6f, 3)])
        {
            for (var i = 0; i < count; i++)
                AddTyre(workshop, new Vector3(x, 0.23f + (i * 0.44f), z));
        }

        workshop.Placement = Matrix4x4.Identity;
        return workshop.Build("workshop");
    }

    /// <summary>Gives each wall as a plane that looks along -z, and its way into the hall.</summary>
    private static void ForEachWall(Action<float, Matrix4x4> add)
    {
        add(Width, Matrix4x4.CreateTranslation(0f, 0f, Length / 2f));
        add(Width, Matrix4x4.CreateRotationY(MathF.PI) * Matrix4x4.CreateTranslation(0f, 0f, -Length / 2f));
        add(Length, Matrix4x4.CreateRotationY(MathF.PI / 2f) * Matrix4x4.CreateTranslation(Width / 2f, 0f, 0f));
        add(Length, Matrix4x4.CreateRotationY(-MathF.PI / 2f) * Matrix4x4.CreateTranslation(-Width / 2f, 0f, 0f));
    }

    /// <summary>Its back stands on z 0 and its drawers look along z.</summary>
    private static void AddChest(MeshBuilder workshop)
    {
        workshop.Color = Chest;
        workshop.RoundedBox(new Vector3(0f, 0.52f, 0.34f), new Vector3(2.1f, 0.96f, 0.66f), 0.03f, 2);
        workshop.Color = Dark;
        workshop.Box(new Vector3(0f, 1.02f, 0.34f), new Vector3(2.16f, 0.05f, 0.72f));
        workshop.Color = Steel;
        for (var drawer = 0; drawer < 4; drawer++)
        {
            foreach (var side in (float[])[-1f, 1f])
                workshop.Box(new Vector3(0.52f * side, 0.2f + (drawer * 0.23f), 0.69f), new Vector3(0.82f, 0.028f, 0.04f));
        }
    }

    private static void AddTyre(MeshBuilder workshop, Vector3 place)
    {
        workshop.Placement = Matrix4x4.CreateRotationZ(MathF.PI / 2f) * Matrix4x4.CreateTranslation(place);
        workshop.Color = Rubber;
        workshop.Lathe([new(-0.21f, 0.22f), new(-0.21f, 0.4f), new(-0.15f, 0.45f), new(0.15f, 0.45f), new(0.21f, 0.4f), new(0.21f, 0.22f)], 20);
    }
}
