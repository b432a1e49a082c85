using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using PDLX.Content.Art;
using PDLX.Content.Art.Cars;
using PDLX.Content.Art.Effects;
using PDLX.Content.Art.Shaders;
using SkiaSharp;

namespace PDLX.Content.Scenes.Development;

/// <summary>A start line with two cars, built from nothing but the renderer's own means.</summary>
public static class StartLine
{
    private static readonly BodyShape ProMod = new()
    {
        Width = "-1.35 .87, -.8 .96, 0 .995, .7 .965, 1.4 .915, 2.2 .925, 2.92 .97, 3.5 .94, 3.86 .84",
        Sill = "-1.35 .4, -.8 .26, -.45 .14, 1 .1, 3.5 .09, 3.86 .11",
        Shoulder = "-1.35 .9, -.7 .985, 0 1, .6 .93, 1.3 .865, 2.2 .855, 2.92 .865, 3.4 .8, 3.7 .7, 3.86 .6",
        Top = "-1.35 .92, -.9 .98, -.4 .985, 1 .93, 1.9 .945, 2.7 .88, 3.4 .765, 3.7 .68, 3.86 .61",
        Roof = "-.95 .96, -.5 1.05, 0 1.135, .45 1.18, .85 1.185, 1.15 1.16, 1.4 1.09, 1.7 .985, 2.02 .88",
        Glass = "-.95 .74, 0 .77, 1.2 .755, 2.02 .74",
        Lean = 0.19f,
        Side = "0 .04, .08 .012, .3 0, .6 .012, .66 .035, 1 .085",
        Crown = "0 0, .12 -.1, .3 .15, .55 .85, 1 1",
        Nose = "0 0, .2 .05, .45 -.02, 1 0",
        Bow = 0.24f,
        EdgeRadius = 0.1f,
        SmoothDegrees = 62f,
        Arches = [new WheelArch(0f, 0.438f, 0.475f), new WheelArch(2.92f, 0.315f, 0.355f)],
    };

    private static readonly BodyShape Fifties = new()
    {
        Width = "-1.26 .85, -.9 .91, 0 .94, 3 .935, 3.45 .925, 3.74 .89",
        Sill = "-1.26 .4, -.8 .3, -.4 .25, 2.4 .25, 3.4 .3, 3.74 .38",
        Shoulder = "-1.26 .94, -1 1, -.4 1, .4 .975, 1.5 .965, 2.4 .985, 3.4 .99, 3.74 .955",
        Top = "-1.26 .95, -.7 .995, -.3 1.02, 1 1.02, 2.15 1.07, 3 1.06, 3.5 1.02, 3.74 .97",
        Roof = "-.45 .99, -.15 1.23, .1 1.39, .45 1.485, .95 1.51, 1.35 1.485, 1.6 1.4, 1.9 1.22, 2.2 1.01",
        Glass = "-.45 .72, .2 .79, 1.5 .79, 2.2 .76",
        Lean = 0.13f,
        Side = "0 .075, .12 .028, .4 0, .66 .008, .7 .022, 1 .05",
        Crown = "0 0, .1 -.25, .28 .35, .5 .85, 1 1",
        Nose = "0 -.1, .55 0, 1 .075",
        Bow = 0.10f,
        Arches = [new WheelArch(0f, 0.365f, 0.42f), new WheelArch(2.92f, 0.33f, 0.40f)],
    };

    public static Camera Build(Scene scene, LightPreset preset)
    {
        var look = scene.World.Rendering.Look;
        var sun = scene.Create("sun").AddComponent<Light>();
        sun.Transform.EulerAngles = new Vector3(preset.KeyElevation, 24f, 0f);
        look.Sun = sun;
        look.Sky = new Material(ShaderFiles.Surface("Sky"));
        look.Floodlights = new FloodlightRows(12.4f, 13f, 40f, 0f, 400f);
        look.Apply(preset);

        AddStrip(scene);
        AddStands(scene);
        scene.Create("crowd").AddComponent<Crowd>();
        AddCar(scene, ProMod, new SKColor(0x1D, 0x35, 0xB4), new Vector3(-2.75f, 0f, -3.4f));
        AddCar(scene, Fifties, new SKColor(0xB8, 0x22, 0x14), new Vector3(2.75f, 0f, -3.2f));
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
        strip.Quad(new Vector3(-7.25f, 0f, -60f), new Vector3(-7.25f, 0f, 700f), new Vector3(7.25f, 0f, 700f), new Vector3(7.25f, 0f, -60f));
        Add(scene, "strip", strip.Build("strip"), new Material(ShaderFiles.Surface("Strip"))).CastsShadows = false;

        var ground = new MeshBuilder();
        ground.Quad(new Vector3(-400f, -0.02f, -200f), new Vector3(-400f, -0.02f, 900f), new Vector3(-7.2f, -0.02f, 900f), new Vector3(-7.2f, -0.02f, -200f));
        ground.Quad(new Vector3(7.2f, -0.02f, -200f), new Vector3(7.2f, -0.02f, 900f), new Vector3(400f, -0.02f, 900f), new Vector3(400f, -0.02f, -200f));
        Add(scene, "ground", ground.Build("ground"), new Material(ShaderFiles.Surface("Ground"))).CastsShadows = false;
    }

    private static void AddStands(Scene scene)
    {
        var stands = new MeshBuilder();
        for (var side = -1f; side <= 1f; side += 2f)
        {
            uint[] banners = [Gloss.Paint(Color.FromHex(0xC8141E)), Gloss.Paint(Color.FromHex(0x1C4FB8)), Gloss.Paint(Color.FromHex(0xE8E4DA)), Gloss.Paint(Color.FromHex(0x11745A)), Gloss.Paint(Color.FromHex(0x6A1A86))];
            for (var i = -5; i < 50; i++)
            {
                stands.Color = banners[((i * 7) + 105 + (side > 0 ? 2 : 0)) % banners.Length];
                stands.Box(new Vector3(7.4f * side, 0.45f, (i * 9f) + 4.5f), new Vector3(0.3f, 0.9f, 8.9f));
            }

            for (var stand = 0; stand < 3; stand++)
            {
                var from = -50f + (stand * 75f);
                stands.Color = Gloss.Paint(Color.FromHex(0x6C6F78), 0.1f);
                for (var row = 0; row < 12; row++)
                    stands.Box(new Vector3(side * (13.6f + (row * 0.8f)), 0.6f + (row * 0.42f), from + 35f), new Vector3(0.8f, 1.2f + (row * 0.02f), 70f));
                stands.Color = Gloss.Paint(Color.FromHex(0x2C59B8), 0.3f);
                stands.Box(new Vector3(side * 17.4f, 8.6f, from + 35f), new Vector3(11f, 0.35f, 71f));
                stands.Color = Gloss.Metal(Color.FromHex(0x9AA0A8), 0.4f);
                for (var post = 0; post < 6; post++)
                    stands.Box(new Vector3(side * 22.6f, 4.3f, from + 1f + (post * 13.6f)), new Vector3(0.3f, 8.6f, 0.3f));
            }
        }

        var renderer = Add(scene, "stands", stands.Build("stands"), new Material(ShaderFiles.Surface("Solid")));
        renderer.IsStatic = true;

        var masts = new MeshBuilder();
        var lamps = new MeshBuilder();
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
        var on = scene.World.Rendering.Look.Light.Floodlights;
        Add(scene, "lamps", lamps.Build("lamps"), new Material(ShaderFiles.Surface("Bulb")).Set("_EmissionColor", new Color(8f * on, 7.5f * on, 7f * on))).CastsShadows = false;
    }

    private static void AddCar(Scene scene, BodyShape shape, SKColor lacquer, Vector3 place)
    {
        using var pictures = new BodyPictures(shape.Views, lacquer, 0.8f);
        using var gap = new SKPaint { Color = BodyPictures.Gap, Style = SKPaintStyle.Stroke, StrokeWidth = 0.008f, IsAntialias = true };
        using var glass = new SKPaint { Color = BodyPictures.Glass, IsAntialias = true };
        using var white = new SKPaint { Color = new SKColor(0xD8, 0xD4, 0xCC), IsAntialias = true };
        pictures.MaskSides(canvas =>
        {
            canvas.DrawRect(0.55f, 0.2f, 1.1f, 0.75f, gap);
            canvas.DrawRoundRect(0.15f, 1.02f, 1.15f, 0.3f, 0.08f, 0.08f, glass);
        });
        pictures.Mask(BodyView.Top, canvas => canvas.DrawRoundRect(1.35f, -0.6f, 0.55f, 1.2f, 0.05f, 0.05f, glass));
        pictures.Paint(BodyView.Top, canvas => canvas.DrawRect(-2f, -0.25f, 8f, 0.5f, white));
        using var font = new SKFont(SKTypeface.Default, 0.5f);
        pictures.Write(BodyView.Right, new Vector2(0.8f, 0.45f), canvas => canvas.DrawText("72", 0f, 0f, SKTextAlign.Left, font, white));
        pictures.Write(BodyView.Left, new Vector2(1.4f, 0.45f), canvas => canvas.DrawText("72", 0f, 0f, SKTextAlign.Left, font, white));
        var (colors, mask) = pictures.Finish("test car");

        var car = scene.Create("car");
        car.Transform.Position = place;
        var paint = new Material(ShaderFiles.Surface("Paint")).Set("_MainTex", colors).Set("_MaskTex", mask);
        var body = AddPart(car, "body", detail => Skin(shape, detail, BodyLoft.AddBody));
        body.Material = paint;
        var cabin = AddPart(car, "cabin", detail => Skin(shape, detail, BodyLoft.AddCabin));
        cabin.Materials = [paint, new Material(ShaderFiles.Surface("Glass")).Set("_MaskTex", mask)];
        AddEffects(car, shape);
        AddPart(car, "parts", detail => Parts(shape, detail)).Material = new Material(ShaderFiles.Surface("Solid"));
        var cover = car.AddComponent<ContactShadow>();
        (cover.Size, cover.Center) = (new Vector3(1.8f, 1.1f, 4.9f), new Vector3(0f, 0.12f, 1.2f));
    }

    private static void AddEffects(SceneObject car, BodyShape shape)
    {
        for (var side = -1f; side <= 1f; side += 2f)
        {
            if (shape.Lean > 0.15f)
                CarEffects.AddTyreSmoke(car, new Vector3(0.75f * side, 0.08f, -0.3f));
            else
                CarEffects.AddIdleExhaust(car, new Vector3(0.5f * side, 0.3f, -1.3f)).Transform.LocalEulerAngles = new Vector3(0f, 180f, 0f);
            for (var pipe = 0; pipe < 4 && shape.Lean > 0.15f; pipe++)
                CarEffects.AddFlame(car, new Vector3(0.93f * side, 0.62f, 2f + (pipe * 0.12f)), new Vector3(-62f, 50f * side, 0f));
        }
    }

    private static MeshRenderer AddPart(SceneObject car, string name, Func<float, Mesh> build)
    {
        var part = new SceneObject(name, car).AddComponent<MeshRenderer>();
        (part.Mesh, part.ReducedMesh, part.StaysSharp) = (build(1f), build(0.4f), true);
        return part;
    }

    private static Mesh Skin(BodyShape shape, float detail, Action<MeshBuilder, BodyShape> add)
    {
        var builder = new MeshBuilder(detail);
        add(builder, shape);
        return builder.Build("skin");
    }

    private static Mesh Parts(BodyShape shape, float detail)
    {
        var builder = new MeshBuilder(detail) { Color = Gloss.Paint(Color.FromHex(0x101010), 0.1f) };
        BodyLoft.AddTubs(builder, shape);
        foreach (var arch in shape.Arches)
        {
            for (var side = -1f; side <= 1f; side += 2f)
            {
                var radius = arch.Y;
                var width = arch.Z == 0f ? 0.2f : 0.09f;
                builder.Placement = Matrix4x4.CreateScale(side, 1f, 1f) * Matrix4x4.CreateTranslation(0.76f * side, arch.Y, arch.Z);
                if (side < 0f)
                    builder.Placement = Matrix4x4.CreateRotationY(MathF.PI) * Matrix4x4.CreateTranslation(0.76f * side, arch.Y, arch.Z);
                builder.Color = Gloss.Paint(Color.FromHex(0x1A1A1A), 0.15f);
                builder.Lathe([new(-width, radius * 0.6f), new(-width, radius * 0.93f), new(-width * 0.7f, radius), new(width * 0.7f, radius), new(width, radius * 0.93f), new(width, radius * 0.58f)], 40);
                builder.Color = Gloss.Metal(Color.FromHex(0xC8CCD2), 0.85f);
                builder.Lathe([new(width, radius * 0.6f), new(width * 0.9f, radius * 0.55f), new(width * 0.3f, radius * 0.45f), new(width * 0.4f, radius * 0.15f), new(width * 0.7f, radius * 0.12f), new(width * 0.7f, 0f)], 32);
            }
        }

        return builder.Build("parts");
    }

    /// <summary>Fills the stands.</summary>
    private sealed class Crowd : Component
    {
        private readonly List<InstancedMeshes> batches = [];

        protected override void OnCreated()
        {
            var (full, reduced) = (Person(isReduced: false), Person(isReduced: true));
            var material = new Material(ShaderFiles.Surface("Crowd")) { IsInstanced = true };
            var random = new Random(3);
            for (var side = -1f; side <= 1f; side += 2f)
            {
                for (var from = -50f; from < 175f; from += 20f)
                {
                    var places = new List<Matrix4x4>();
                    var bounds = Bounds.Empty;
                    for (var row = 0; row < 12; row++)
                    {
                        for (var z = from; z < from + 20f; z += 0.62f)
                        {
                            if (random.NextSingle() < 0.12f || (z + 50f) % 75f > 69f)
                                continue;

                            var place = new Vector3(side * (13.6f + (row * 0.8f)), 1.22f + (row * 0.43f), z + (random.NextSingle() * 0.15f));
                            places.Add(Matrix4x4.CreateScale(0.94f + (random.NextSingle() * 0.16f)) * Matrix4x4.CreateRotationY(side * MathF.PI / 2f) * Matrix4x4.CreateTranslation(place));
                            bounds = bounds.With(place).With(place + Vector3.UnitY);
                        }
                    }

                    batches.Add(new InstancedMeshes(full, material, new InstanceBatch("crowd", [.. places]), bounds) { ReducedMesh = reduced });
                }
            }
        }

        protected override void Update()
        {
            foreach (var batch in batches)
                World.Rendering.DrawInstanced(batch);
        }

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
