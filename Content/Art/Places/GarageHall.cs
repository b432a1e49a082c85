/*
 * Puts together the workshop as one scene object with a child for each kind of surface. Build
 * hands a shaping method to its local function Add, which runs it on a fresh builder and wraps the
 * mesh in a renderer. The shaping methods mostly describe the half at positive x and let
 * AddMirrored supply the other. Parts marked static go into the baked surroundings, while the
 * floor, the neon line and the ceiling lamps are left unmarked. The half measures at the top fix
 * where the walls stand, and what hangs on them is placed from those.
 */
using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using PDLX.Content.Art.Shaders;

namespace PDLX.Content.Art.Places;

/// <summary>The closed workshop around a car that stands on the ring in the middle of a polished floor.</summary>
public static class GarageHall
{
    private const float HalfWidth = 9.5f;
    private const float HalfLength = 10f;
    private const float Height = 5f;
    private const float PanelWidth = 1.9f;

    /// <summary>Soft lamps under the ceiling; lacquer shows them as long highlights.</summary>
    public static IReadOnlyList<LightBox> LightBoxes { get; } =
    [
        new(new Vector3(-2.3f, Height, 0f), new Vector2(1.9f, 8f), new Vector3(3.8f)),
        new(new Vector3(2.3f, Height, 0f), new Vector2(1.9f, 8f), new Vector3(3.4f)),
        new(new Vector3(0f, Height, -7f), new Vector2(9f, 0.8f), new Vector3(3f, 3.1f, 3.3f)),
    ];

    public static SceneObject Build()
    {
        var hall = new SceneObject("Garage");
        // The corner order makes the quad face up; reversed, it would face the ground.
        Add(
            "Floor",
            new Material(ShaderFiles.Surface("Floor")),
            static floor =>
                floor.Quad(
                    new Vector3(-HalfWidth, 0f, -HalfLength),
                    new Vector3(-HalfWidth, 0f, HalfLength),
                    new Vector3(HalfWidth, 0f, HalfLength),
                    new Vector3(HalfWidth, 0f, -HalfLength)
                )
        );
        // Add returns the renderer so that the mark can be set here, part by part.
        Add("Walls", new Material(ShaderFiles.Surface("Solid")), AddWalls).IsStatic = true;
        Add("Equipment", new Material(ShaderFiles.Surface("Solid")), AddEquipment).IsStatic = true;
        Add("Bright bands", Lamp(new Color(1.5f, 1.55f, 1.7f)), AddBands).IsStatic = true;
        Add("Neon bars", Lamp(new Color(3f, 0.42f, 0.01f)), AddNeonBars).IsStatic = true;

        // So thin a line would break up on lacquer, so it stays out of the baked surroundings.
        Add("Neon line", Lamp(new Color(3f, 0.42f, 0.01f)), AddNeonLine);

        // Shiny surfaces compute these from the light boxes, so they stay out of the baked surroundings.
        Add(
            "Ceiling lamps",
            Lamp(new Color(3f, 3f, 3f)),
            static lamps =>
            {
                // Place and size come from LightBoxes, so the visible lamps match the highlights.
                // Their brightness does not: it is the fixed 3 above, and a change to a box's
                // light has to be repeated there by hand.
                foreach (var box in LightBoxes)
                    lamps.Box(box.Center, new Vector3(box.Size.X, 0.06f, box.Size.Y));
            }
        );
        return hall;

        MeshRenderer Add(string name, Material material, Action<MeshBuilder> shape)
        {
            var builder = new MeshBuilder();
            shape(builder);
            // The new object becomes a child of the hall, so whoever moves or removes the hall
            // takes the parts along.
            return new SceneObject(name, hall).AddComponent(
                new MeshRenderer
                {
                    Mesh = builder.Build(name),
                    Materials = [material],
                    CastsShadows = false,
                }
            );
        }
    }

    private static Material Lamp(Color light) => new Material(ShaderFiles.Surface("Bulb")).Set("_EmissionColor", light);

    private static void AddWalls(MeshBuilder walls)
    {
        walls.Color = Gloss.Paint(Color.FromHex(0x15161A), 0.1f);
        // The ceiling is 0.2 thick and centred 0.1 above Height, which leaves its underside
        // exactly at 5 m.
        walls.Box(new Vector3(0f, Height + 0.1f, 0f), new Vector3(2f * HalfWidth, 0.2f, 2f * HalfLength));
        // This dark shell has its inner face at 9.45, while the panels below reach in to 9.4, so
        // the seams are 0.05 deep.
        walls.AddMirrored(static half =>
            half.Box(new Vector3(HalfWidth + 0.05f, Height / 2f, 0f), new Vector3(0.2f, Height, 2f * HalfLength))
        );
        foreach (var z in (float[])[-HalfLength - 0.05f, HalfLength + 0.05f])
            walls.Box(new Vector3(0f, Height / 2f, z), new Vector3(2f * HalfWidth, Height, 0.2f));

        // Panels leave dark seams between them.
        walls.Color = Gloss.Paint(Color.FromHex(0x212227), 0.3f);
        walls.AddMirrored(static half =>
        {
            // Starts half a panel in from the end. 20 m hold ten and a half panels, so the
            // eleventh, centred at 9.95, runs on behind the end wall.
            for (var z = -HalfLength + (PanelWidth / 2f); z < HalfLength; z += PanelWidth)
                half.Box(new Vector3(HalfWidth, Height / 2f, z), new Vector3(0.2f, Height, PanelWidth - 0.07f));
        });
        foreach (var z in (float[])[-HalfLength, HalfLength])
        {
            // Here 19 m hold exactly ten panels, centred from -8.55 to 8.55.
            for (var x = -HalfWidth + (PanelWidth / 2f); x < HalfWidth; x += PanelWidth)
                walls.Box(new Vector3(x, Height / 2f, z), new Vector3(PanelWidth - 0.07f, Height, 0.2f));
        }
    }

    private static void AddBands(MeshBuilder bands)
    {
        // The 0.14 is half a panel's thickness plus half the band's, 0.1 + 0.04, so the band lies
        // flush on the panels. Thicker panels would swallow it.
        foreach (var z in (float[])[-HalfLength + 0.14f, HalfLength - 0.14f])
            bands.Box(new Vector3(0f, 3.1f, z), new Vector3(15f, 0.5f, 0.08f));
        // Covers z 0.1 to 9.1 only, which leaves the other part of the side wall to the leaning
        // neon bars.
        bands.AddMirrored(static half => half.Box(new Vector3(HalfWidth - 0.14f, 3.1f, 4.6f), new Vector3(0.08f, 0.5f, 9f)));
    }

    /// <summary>Around the hall.</summary>
    private static void AddNeonLine(MeshBuilder neon) =>
        neon.AddMirrored(static half =>
        {
            // At 1.32 the line passes above the tool chests, whose tops end just below 1.15.
            half.Box(new Vector3(HalfWidth - 0.12f, 1.32f, 0f), new Vector3(0.04f, 0.045f, 2f * HalfLength));
            foreach (var z in (float[])[-HalfLength + 0.12f, HalfLength - 0.12f])
                half.Box(new Vector3(HalfWidth / 2f, 1.32f, z), new Vector3(HalfWidth, 0.045f, 0.04f));
        });

    /// <summary>Three leaning bars on either side wall.</summary>
    private static void AddNeonBars(MeshBuilder neon) =>
        neon.AddMirrored(static half =>
        {
            for (var bar = 0; bar < 3; bar++)
            {
                // The feet stand at z -4.6, -3.7 and -2.8, and every bar leans 0.6 towards -z over
                // its height of 2.2.
                var foot = new Vector3(HalfWidth - 0.2f, 1.7f, -4.6f + (bar * 0.9f));
                half.Tube(foot, foot + new Vector3(0f, 2.2f, -0.6f), 0.07f);
            }
        });

    private static void AddEquipment(MeshBuilder things)
    {
        // Everything here is placed for the side at positive x, with fronts and arms towards -x,
        // so the mirrored copies face the middle too.
        things.AddMirrored(static half =>
        {
            AddToolChest(half, new Vector3(HalfWidth - 0.5f, 0f, -0.6f));
            AddToolChest(half, new Vector3(HalfWidth - 0.5f, 0f, 1f));
            AddTyres(half, new Vector3(HalfWidth - 0.7f, 0f, 3.2f), 4);
            AddTyres(half, new Vector3(HalfWidth - 0.7f, 0f, 4.1f), 3);
            // With its mirror image this makes a lift whose posts stand 3.4 m apart.
            AddLiftPost(half, new Vector3(1.7f, 0f, -8.2f));
            AddLiftPost(half, new Vector3(1.7f, 0f, 8.8f));
        });
    }

    private static void AddToolChest(MeshBuilder chest, Vector3 place)
    {
        // The place is the point on the floor under the chest's middle. The body starts at 0.1, on
        // top of the narrower plinth that is added last.
        chest.Color = Gloss.Paint(Color.FromHex(0xB01820), 0.6f);
        chest.RoundedBox(place + new Vector3(0f, 0.6f, 0f), new Vector3(0.7f, 1f, 1.4f), 0.03f);
        chest.Color = Gloss.Metal(Color.FromHex(0xC8CCD2));
        // Four handles from 0.3 to 0.99 high, just in front of the body's face at -0.35.
        for (var drawer = 0; drawer < 4; drawer++)
            chest.Box(place + new Vector3(-0.37f, 0.3f + (drawer * 0.23f), 0f), new Vector3(0.03f, 0.025f, 1.1f));
        chest.Color = Gloss.Paint(Color.FromHex(0x202126));
        chest.Box(place + new Vector3(0f, 1.12f, 0f), new Vector3(0.74f, 0.05f, 1.44f));
        chest.Box(place + new Vector3(0f, 0.05f, 0f), new Vector3(0.6f, 0.1f, 1.3f));
    }

    private static void AddTyres(MeshBuilder stack, Vector3 place, int count)
    {
        stack.Color = Gloss.Paint(Color.FromHex(0x2A2A2D), 0.25f);
        for (var tyre = 0; tyre < count; tyre++)
        {
            // The lathe turns its profile about x; this stands that axis upright, so the tyre lies
            // flat. A tyre is 0.29 thick and the step is 0.3, so neighbours do not cut into each
            // other: four have their middles at 0.15, 0.45, 0.75 and 1.05.
            var lying =
                Matrix4x4.CreateRotationZ(MathF.PI / 2f) * Matrix4x4.CreateTranslation(place + new Vector3(0f, 0.15f + (tyre * 0.3f), 0f));
            stack.AddPlaced(
                lying,
                static shape =>
                    shape.Lathe([
                        new(-0.13f, 0.2f),
                        new(-0.145f, 0.32f),
                        new(-0.1f, 0.38f),
                        new(0.1f, 0.38f),
                        new(0.145f, 0.32f),
                        new(0.13f, 0.2f),
                        new(-0.13f, 0.2f),
                    ])
            );
        }
    }

    /// <summary>One side of a lift, with its arms down.</summary>
    private static void AddLiftPost(MeshBuilder lift, Vector3 foot)
    {
        lift.Color = Gloss.Paint(Color.FromHex(0x9A6414), 0.5f);
        lift.Box(foot + new Vector3(0f, 1.7f, 0f), new Vector3(0.3f, 3.4f, 0.34f));
        lift.Box(foot + new Vector3(0f, 0.03f, 0f), new Vector3(0.6f, 0.06f, 0.7f));
        lift.Color = Gloss.Paint(Color.FromHex(0x2A2C32), 0.4f);
        lift.Box(foot + new Vector3(-0.18f, 0.5f, 0f), new Vector3(0.12f, 0.7f, 0.4f));
        // Both arms start in the carriage and spread to z -0.7 and 0.7. Their tips end 1.1 m from
        // the post, which leaves 1.2 m between them and those of the mirrored post.
        foreach (var way in (float[])[-0.7f, 0.7f])
            lift.Tube(foot + new Vector3(-0.2f, 0.2f, 0f), foot + new Vector3(-1.1f, 0.2f, way), 0.06f);
    }
}
