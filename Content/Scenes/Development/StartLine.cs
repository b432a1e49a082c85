/*
 * Builds a drag strip from generated meshes, with lighting, stands, floodlights, a crowd and a
 * camera. Build adds two cars to what BuildTrack makes, and both return the camera. Light changes
 * the look of a track already built, and finds the lamps by their object name. The crowd is a
 * component of its own that prepares its batches once and submits them at each update. Many
 * measures are shared between strip, stands, masts and crowd, so moving one often means moving
 * another.
 */
using Engine.Frames;
using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using PDLX.Content.Art;
using PDLX.Content.Art.Cars;
using PDLX.Content.Art.Shaders;
using PDLX.Content.Templates.Cars;

namespace PDLX.Content.Scenes.Development;

/// <summary>A start line with two cars, built from nothing but the renderer's own means.</summary>
public static class StartLine
{
    public static Camera Build(Scene scene, LightPreset preset)
    {
        AddCar(scene, "Emberjack", new Vector3(-2.75f, 0f, -3.4f));
        AddCar(scene, "Mintwhistle", new Vector3(2.75f, 0f, -3.2f));
        return BuildTrack(scene, preset);
    }

    /// <summary>Changes the time of day and the weather.</summary>
    public static void Light(World world, LightPreset preset)
    {
        // Needs a scene from BuildTrack, whose sun is turned here by the same angles as when it
        // was made. A missing sun would throw, whereas missing lamps are passed over.
        var look = world.Rendering.Look;
        look.Sun!.Transform.EulerAngles = new Vector3(preset.KeyElevation, 24f, 0f);
        look.Apply(preset);
        // Scales the glow of the lamps: 0 makes them dark, 1 gives the full 8, 7.5, 7. AddStands
        // uses the same formula for the first preset.
        var on = preset.Floodlights;
        world.Scenes.FindObject("lamps")?.GetComponent<MeshRenderer>()?.Values.Set("_EmissionColor", new Color(8f * on, 7.5f * on, 7f * on));
    }

    /// <summary>The strip without cars.</summary>
    public static Camera BuildTrack(Scene scene, LightPreset preset)
    {
        var sun = scene.Create("sun").AddComponent<Light>();
        sun.Transform.EulerAngles = new Vector3(preset.KeyElevation, 24f, 0f);
        sun.SceneObject.AddComponent(new SceneLighting
        {
            Preset = preset,
            Sun = sun,
            Sky = new Material(ShaderFiles.Surface("Sky")),
            Floodlights = new FloodlightRows(12.4f, 13f, 40f, 0f, 400f),
        });

        AddStrip(scene);
        AddStands(scene, preset.Floodlights);
        scene.Create("crowd").AddComponent<Crowd>();
        var camera = scene.Create("camera").AddComponent<Camera>();
        camera.Transform.Position = new Vector3(0f, 1.45f, -10f);
        camera.Transform.LookAt(new Vector3(0f, 1.1f, 5f));
        return camera;
    }

    private static MeshRenderer Add(Scene scene, string name, Mesh mesh, params Material[] materials)
    {
        var renderer = scene.Create(name).AddComponent<MeshRenderer>();
        (renderer.Mesh, renderer.Materials) = (mesh, materials);
        return renderer;
    }

    private static void AddStrip(Scene scene)
    {
        var strip = new MeshBuilder();
        // Corners go near left, far left, far right, near right. The ground quads keep this order
        // too, so that all of them face the same way.
        strip.Quad(new Vector3(-7.25f, 0f, -60f), new Vector3(-7.25f, 0f, 700f), new Vector3(7.25f, 0f, 700f), new Vector3(7.25f, 0f, -60f));
        Add(scene, "strip", strip.Build("strip"), new Material(ShaderFiles.Surface("Strip"))).CastsShadows = false;

        var ground = new MeshBuilder();
        // The ground lies 0.02 lower and reaches 0.05 under each edge of the strip, 7.2 against
        // 7.25. This leaves no gap at the seam, and the overlapping surfaces don't flicker.
        ground.Quad(new Vector3(-400f, -0.02f, -200f), new Vector3(-400f, -0.02f, 900f), new Vector3(-7.2f, -0.02f, 900f), new Vector3(-7.2f, -0.02f, -200f));
        ground.Quad(new Vector3(7.2f, -0.02f, -200f), new Vector3(7.2f, -0.02f, 900f), new Vector3(400f, -0.02f, 900f), new Vector3(400f, -0.02f, -200f));
        Add(scene, "ground", ground.Build("ground"), new Material(ShaderFiles.Surface("Ground"))).CastsShadows = false;
    }

    private static void AddStands(Scene scene, float on)
    {
        var stands = new MeshBuilder();
        // Runs for -1 and 1 only; multiplying x by side mirrors everything to the other side of
        // the strip.
        for (var side = -1f; side <= 1f; side += 2f)
        {
            uint[] banners = [Gloss.Paint(Color.FromHex(0xC8141E)), Gloss.Paint(Color.FromHex(0x1C4FB8)), Gloss.Paint(Color.FromHex(0xE8E4DA)), Gloss.Paint(Color.FromHex(0x11745A)), Gloss.Paint(Color.FromHex(0x6A1A86))];
            for (var i = -5; i < 50; i++)
            {
                // Adding 105 keeps the remainder from going negative, as i = -5 gives -35 + 105 =
                // 70 and so banner 0. Steps of 7 among five colours move on by two, so neighbours
                // differ, and the extra 2 makes opposite sides differ as well.
                stands.Color = banners[((i * 7) + 105 + (side > 0 ? 2 : 0)) % banners.Length];
                stands.Box(new Vector3(7.4f * side, 0.45f, (i * 9f) + 4.5f), new Vector3(0.3f, 0.9f, 8.9f));
            }

            for (var stand = 0; stand < 3; stand++)
            {
                // Stands begin at -50, 25 and 100. Each is 70 long, which leaves gaps of 5 that
                // the crowd skips by the same numbers.
                var from = -50f + (stand * 75f);
                stands.Color = Gloss.Paint(Color.FromHex(0x6C6F78), 0.1f);
                // Each row is 0.8 further out. Its middle rises by 0.42 and its height grows by
                // 0.02, so the top rises by 0.43: 1.2 for row 0 and 5.93 for row 11. The crowd's
                // places rest on these tops.
                for (var row = 0; row < 12; row++)
                    stands.Box(new Vector3(side * (13.6f + (row * 0.8f)), 0.6f + (row * 0.42f), from + 35f), new Vector3(0.8f, 1.2f + (row * 0.02f), 70f));
                stands.Color = Gloss.Paint(Color.FromHex(0x2C59B8), 0.3f);
                stands.Box(new Vector3(side * 17.4f, 8.6f, from + 35f), new Vector3(11f, 0.35f, 71f));
                stands.Color = Gloss.Metal(Color.FromHex(0x9AA0A8), 0.4f);
                // Six posts 13.6 apart run from 1 to 69 along the stand, so both end posts are
                // within its length of 70.
                for (var post = 0; post < 6; post++)
                    stands.Box(new Vector3(side * 22.6f, 4.3f, from + 1f + (post * 13.6f)), new Vector3(0.3f, 8.6f, 0.3f));
            }
        }

        var renderer = Add(scene, "stands", stands.Build("stands"), new Material(ShaderFiles.Surface("Solid")));
        renderer.IsStatic = true;

        // Lamps are built apart from masts because they need a glowing material and an object that
        // Light can find.
        var masts = new MeshBuilder();
        var lamps = new MeshBuilder();
        // Puts masts at 0, 40 and so on to 400, at 12.4 from the middle. BuildTrack passes the
        // same figures to FloodlightRows, so change both together.
        for (var i = 0; i < 11; i++)
        {
            for (var side = -1f; side <= 1f; side += 2f)
            {
                masts.Color = Gloss.Metal(Color.FromHex(0xA0A4AA), 0.4f);
                masts.Tube(new Vector3(12.4f * side, 0f, i * 40f), new Vector3(12.4f * side, 13.4f, i * 40f), 0.12f, 8);
                lamps.Box(new Vector3(12.2f * side, 13.2f, i * 40f), new Vector3(0.5f, 0.5f, 2.4f));
            }
        }

        Add(scene, "masts", masts.Build("masts"), new Material(ShaderFiles.Surface("Solid")));
        // Light looks for the name "lamps" and sets "_EmissionColor"; if either is changed here,
        // the lamps no longer follow the preset.
        Add(scene, "lamps", lamps.Build("lamps"), new Material(ShaderFiles.Surface("Bulb")).Set("_EmissionColor", new Color(8f * on, 7.5f * on, 7f * on))).CastsShadows = false;
    }

    private static void AddCar(Scene scene, string id, Vector3 place)
    {
        var car = CarTemplate.Build(CarModel.Build(CarLibrary.Find(id)));
        car.Transform.Position = place;
        scene.Add(car);
    }

    /// <summary>Fills the stands.</summary>
    private sealed class Crowd : Component
    {
        private readonly List<InstancedMeshes> batches = [];

        protected override void OnCreated()
        {
            var (full, reduced) = (Person(isReduced: false), Person(isReduced: true));
            var material = new Material(ShaderFiles.Surface("Crowd")) { IsInstanced = true };
            // The fixed seed gives the same crowd on each run. The values are drawn in sequence,
            // so one more or one fewer call shifts everyone after it.
            var random = new Random(3);
            for (var side = -1f; side <= 1f; side += 2f)
            {
                // Blocks of 20 give each batch the bounds of its own people instead of those of
                // the whole length.
                for (var from = -50f; from < 175f; from += 20f)
                {
                    var places = new List<Matrix4x4>();
                    var bounds = Bounds.Empty;
                    for (var row = 0; row < 12; row++)
                    {
                        for (var z = from; z < from + 20f; z += 0.62f)
                        {
                            // Leaves about one place in eight empty, and clears the gaps between
                            // stands: z = 20 gives 70, which is above 69. Adding 50 keeps the
                            // remainder positive, as the first block starts at -50.
                            if (random.NextSingle() < 0.12f || (z + 50f) % 75f > 69f)
                                continue;

                            // Matches the rows in AddStands: same x, and 0.02 above each top, 1.22
                            // against 1.2 for row 0.
                            var place = new Vector3(side * (13.6f + (row * 0.8f)), 1.22f + (row * 0.43f), z + (random.NextSingle() * 0.15f));
                            // Applied from left to right: size from 0.94 to 1.1, then the turn,
                            // then the move. Moved first, a person would be swung around the
                            // middle of the scene.
                            places.Add(Matrix4x4.CreateScale(0.94f + (random.NextSingle() * 0.16f)) * Matrix4x4.CreateRotationY(side * MathF.PI / 2f) * Matrix4x4.CreateTranslation(place));
                            // The point one unit higher takes in the head, which reaches 0.8 and
                            // at the largest size 0.88.
                            bounds = bounds.With(place).With(place + Vector3.UnitY);
                        }
                    }

                    batches.Add(new InstancedMeshes(full, material, new InstanceBatch("crowd", [.. places]), bounds) { ReducedMesh = reduced });
                }
            }
        }

        protected override void Update()
        {
            // The batches are submitted again at each update, while their places stay as OnCreated
            // made them.
            foreach (var batch in batches)
                World.Rendering.DrawInstanced(batch);
        }

        /// <summary>
        /// The origin is the seat, so the legs reach down to -0.2. The reduced form is two flat
        /// quads for body and head, without legs, and keeps the top at 0.8 so that both forms are
        /// equally tall.
        /// </summary>
        private static Mesh Person(bool isReduced)
        {
            var builder = new MeshBuilder { Color = Gloss.Paint(Color.White) };
            if (isReduced)
            {
                builder.Quad(new Vector3(-0.22f, 0f, 0f), new Vector3(-0.2f, 0.55f, 0f), new Vector3(0.2f, 0.55f, 0f), new Vector3(0.22f, 0f, 0f));
                builder.Color = Gloss.Paint(Color.FromHex(0xC08C6A));
                builder.Quad(new Vector3(-0.09f, 0.56f, 0f), new Vector3(-0.09f, 0.8f, 0f), new Vector3(0.09f, 0.8f, 0f), new Vector3(0.09f, 0.56f, 0f));
                return builder.Build("spectator, reduced");
            }

            builder.Box(new Vector3(0f, 0.28f, 0f), new Vector3(0.42f, 0.56f, 0.24f));
            builder.Color = Gloss.Paint(Color.FromHex(0xC08C6A));
            builder.Box(new Vector3(0f, 0.68f, 0f), new Vector3(0.18f, 0.24f, 0.2f));
            builder.Color = Gloss.Paint(Color.FromHex(0x2A2A33));
            builder.Box(new Vector3(0f, -0.1f, 0.2f), new Vector3(0.36f, 0.2f, 0.4f));
            return builder.Build("spectator");
        }
    }
}
