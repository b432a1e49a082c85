/*
 * Renders small scenes with the real renderer and judges them by their pixels. Each test builds a
 * Studio with a floor, sky, sun and camera, adds what it needs and calls Draw, which advances the
 * world by a frame and returns a picture of 160 by 90. The pixels have four bytes each, red first
 * and alpha last, so the red of column x in row y is at ((y * 160) + x) * 4. Most checks compare
 * two pictures or accept a range, not exact colours. The bodies run through the shared window
 * fixture.
 */
using Engine.Rendering;
using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using Engine.Rendering.Particles;
using Engine.Rendering.PostProcessing;
using PDLX.Content.Art;
using PDLX.Content.Art.Effects;
using PDLX.Content.Art.Shaders;
using PDLX.Desktop.Rendering;

namespace Tests.Desktop.Rendering;

[Collection(WindowFixture.Collection)]
public sealed class PictureRendererTests(WindowFixture fixture)
{
    /// <summary>
    /// Names for ShaderFiles.Surface. A surface missing from this list and the next is not covered
    /// by the test that draws them.
    /// </summary>
    private static readonly string[] SolidSurfaces =
    [
        "Solid",
        "Paint",
        "Picture",
        "Bulb",
        "Card",
        "Strip",
        "Floor",
        "Ground",
        "Crowd",
        "Spectators",
        "Hills",
    ];
    private static readonly string[] ThinSurfaces = ["Glass", "Glow", "Rubber", "Smoke", "Flame", "Spark", "Haze", "CubeSky", "FarLamps"];

    /// <summary>
    /// Taken from the program's own list, so a new quality level is tested without a change here.
    /// </summary>
    public static TheoryData<string> Levels => [.. QualityLevels.All.Select(level => level.Name)];

    /// <summary>One broken number would spread over the whole picture, so it is enough to look at its brightness.</summary>
    [Theory]
    [MemberData(nameof(Levels))]
    public void Every_surface_can_be_drawn_at_every_quality(string level) =>
        fixture.Run(_ =>
        {
            using var studio = new Studio(level);
            // Puts eight cubes in a row, with rows 2 units apart. Index 9 gives x = 1 * 1.2 - 4.2
            // = -3 and z = 6 + 1 * 2 = 8. The 20 names fill three rows.
            foreach (var (index, name) in SolidSurfaces.Concat(ThinSurfaces).Index())
                studio.AddCube(name, new Vector3((index % 8 * 1.2f) - 4.2f, 0.5f, 6f + (index / 8 * 2f)));
            var smoke = studio.Scene.Create("smoke").AddComponent<ParticleSystem>();
            (smoke.Material, smoke.IsPrewarmed, smoke.Transform.Position) = (
                new Material(ShaderFiles.Surface("Smoke")),
                true,
                new Vector3(0f, 1f, 5f)
            );

            studio.Draw();
            // The second frame is the one judged, as it has a frame before it.
            var picture = studio.Draw();

            // A picture gone all black averages 0 and an all white one 255; both fall outside.
            Assert.InRange(Brightness(picture), 30.0, 225.0);
        });

    [Theory]
    [MemberData(nameof(Levels))]
    public void A_clear_background_lets_through_what_lies_behind_the_picture(string level) =>
        fixture.Run(_ =>
        {
            using var studio = new Studio(level);
            (studio.Camera.Clear, studio.Camera.BackgroundColor) = (CameraClear.SolidColor, Color.Clear);

            var picture = studio.Draw();

            // The floor fills the picture up to the horizon.
            var alphas = picture
                .Bytes.Where(static (_, index) => index % 4 == 3)
                .Chunk(picture.Width)
                .Select(static row => row[80])
                .ToArray();
            // The alphas are those of the middle column, one for each of the 90 rows. Both values
            // must occur and nothing between them, so a half transparent horizon fails too.
            Assert.Equal((byte[])[0, 255], alphas.Distinct().Order());
            // The first and last rows must differ: one shows the empty background, the other the
            // floor. The check holds whichever row comes first.
            Assert.True(alphas[0] != alphas[^1]);
        });

    /// <summary>
    /// Each case puts a single effect into an empty profile, with a value strong enough to pass the
    /// threshold of the test below.
    /// </summary>
    public static TheoryData<string, Action<VolumeProfile>> Effects =>
        new()
        {
            { "tone curve", profile => profile.Add<Tonemapping>().Mode.Override(TonemappingMode.ACES) },
            { "bloom", profile => profile.Add<Bloom>().Intensity.Override(3f) },
            {
                "depth of field",
                profile =>
                    profile.With<DepthOfField>(focus =>
                    {
                        // The cubes' centres stand 5 to 9 units in front of the camera, at the end
                        // of this range or beyond it.
                        focus.Mode.Override(DepthOfFieldMode.Gaussian);
                        focus.GaussianStart.Override(1f);
                        focus.GaussianEnd.Override(5f);
                    })
            },
            {
                "lens",
                profile =>
                    profile.With<DepthOfField>(focus =>
                    {
                        // The focus lies at half a unit, far nearer than any cube, so that the
                        // scene is out of focus.
                        focus.Mode.Override(DepthOfFieldMode.Bokeh);
                        focus.FocusDistance.Override(0.5f);
                        focus.FocalLength.Override(200f);
                    })
            },
            { "film grain", profile => profile.Add<FilmGrain>().Intensity.Override(1f) },
            { "contrast", profile => profile.Add<ColorAdjustments>().Contrast.Override(60f) },
            { "hue", profile => profile.Add<ColorAdjustments>().HueShift.Override(120f) },
            { "saturation", profile => profile.Add<ColorAdjustments>().Saturation.Override(-100f) },
            { "exposure", profile => profile.Add<ColorAdjustments>().PostExposure.Override(1f) },
            { "shadows", profile => profile.Add<ShadowsMidtonesHighlights>().Midtones.Override(new Vector4(1f, 0.5f, 0.5f, 0f)) },
            { "vignette", profile => profile.Add<Vignette>().Intensity.Override(1f) },
            { "white balance", profile => profile.Add<WhiteBalance>().Temperature.Override(80f) },
            { "split toning", profile => profile.Add<SplitToning>().Highlights.Override(new Color(1f, 0.5f, 0.2f)) },
            { "chromatic aberration", profile => profile.Add<ChromaticAberration>().Intensity.Override(1f) },
            { "lens distortion", profile => profile.Add<LensDistortion>().Intensity.Override(0.8f) },
            { "motion blur", profile => profile.Add<MotionBlur>().Intensity.Override(1f) },
            { "smooth motion blur", profile => profile.Add<SmoothMotionBlur>().Intensity.Override(1f) },
        };

    [Theory]
    [MemberData(nameof(Effects))]
    public void Each_effect_changes_the_picture_by_its_weight(string effect, Action<VolumeProfile> add) =>
        fixture.Run(_ =>
        {
            using var studio = new Studio(QualityLevels.Performance);
            // Five cubes go from left to right and away from the camera, red and blue in turn,
            // which gives the colour effects something to change and the depth effects different
            // distances.
            for (var i = 0; i < 5; i++)
                studio.AddCube("Solid", new Vector3((i * 1.4f) - 2.8f, 0.5f, 5f + i), Color.FromHex(i % 2 == 0 ? 0xC83020u : 0x3060C8u));
            var volume = studio.Scene.Create("volume").AddComponent<Volume>();
            volume.SharedProfile = new VolumeProfile(effect);
            add(volume.SharedProfile);

            // The weight goes from 0 to 1 and back to 0 in one scene. The last picture catches an
            // effect that leaves something behind once it is turned off.
            volume.Weight = 0f;
            studio.DrawMoving();
            var without = studio.DrawMoving();
            volume.Weight = 1f;
            var with = studio.DrawMoving();
            volume.Weight = 0f;
            var after = studio.DrawMoving();

            // Difference is a mean over 160 * 90 * 3 = 43,200 colour values, so 0.4 stands for a
            // sum of about 17,000 brightness steps. An effect on a small part of the picture can
            // still pass.
            Assert.True(Difference(without, with) > 0.4, $"{effect} changes nothing");
            Assert.True(Difference(without, after) < 0.1, $"{effect} stays at a weight of 0");
        });

    [Fact]
    public void A_thing_in_the_sun_throws_a_shadow_and_darkens_the_ground_below() =>
        fixture.Run(_ =>
        {
            using var studio = new Studio(QualityLevels.Performance);
            studio.Camera.Transform.Position = new Vector3(0f, 12f, 6f);
            // The hundredth of a unit keeps the view from being exactly vertical, where the
            // direction alone would not settle which way is up.
            studio.Camera.Transform.LookAt(new Vector3(0f, 0f, 6.01f));
            var open = studio.Draw();
            studio.AddCube("Solid", new Vector3(0f, 3f, 6f));

            var shaded = studio.Draw();

            // Counts bytes, not pixels: a grey pixel that darkens counts three times. The lower
            // bound needs a visible patch, and the upper one, 57,600 / 3 = 19,200, rejects a
            // picture that darkens as a whole.
            var darker = open.Bytes.Zip(shaded.Bytes, (before, now) => before - now > 25).Count(isDarker => isDarker);
            Assert.InRange(darker, 60, open.Bytes.Length / 3);
        });

    [Fact]
    public void Between_two_floodlights_the_middle_line_stays_orange_in_a_shadow() =>
        fixture.Run(_ =>
        {
            using var studio = new Studio(QualityLevels.Performance);
            studio.Look.Apply(LightPresets.Night);
            // With lamps every 40 units from -14, the nearest stand at -14 and 26. The cubes at z
            // = 6 are halfway between them.
            studio.Look.Floodlights = new FloodlightRows(X: 12f, Height: 13f, Spacing: 40f, FirstZ: -14f, LastZ: 266f);
            // The cube is 1 high around its centre, so its top lies at -0.45 + 0.5 = 0.05, just
            // above the floor, which would otherwise cover it.
            studio.AddCube("Strip", new Vector3(0f, -0.45f, 6f)).Transform.LocalScale = new Vector3(30f, 1f, 30f);
            studio.AddCube("Solid", new Vector3(0f, 3f, 6f)).Transform.LocalScale = new Vector3(4f);
            studio.Camera.Transform.Position = new Vector3(0f, 2f, -6f);
            studio.Camera.Transform.LookAt(new Vector3(0f, 0f, 6f));

            // Row 42, column 80 starts at byte (6,720 + 80) * 4 = 27,200; the three bytes from
            // there are red, green and blue.
            var line = studio.Draw().Bytes.AsSpan(((42 * 160) + 80) * 4, 3);

            // Only the order of the channels counts, since the shadow may make the line dark but
            // must not change its hue.
            Assert.True(line[0] > line[1] && line[1] > line[2], $"The line is {line[0]}, {line[1]}, {line[2]}.");
        });

    [Theory]
    [InlineData(QualityLevels.Low)]
    [InlineData(QualityLevels.Performance)]
    public void A_smaller_scale_is_enlarged_to_the_whole_picture(string level) =>
        fixture.Run(_ =>
        {
            using var studio = new Studio(level);
            studio.AddCube("Solid", new Vector3(-1.5f, 0.5f, 6f), Color.FromHex(0xC83020u));
            studio.Draw();
            var full = studio.Draw();

            studio.Camera.World.Rendering.Quality.Current.RenderScale = 0.5f;
            var scaled = studio.Draw();

            // The lower bound proves that the scale had an effect. The upper one fails when the
            // smaller picture is not stretched over the whole target.
            Assert.InRange(Difference(full, scaled), 0.05, 6.0);
        });

    [Fact]
    public void A_flame_reaches_out_from_its_pipe_and_never_leaves_it() =>
        fixture.Run(_ =>
        {
            using var studio = new Studio(QualityLevels.Low);
            studio.Draw();
            // The picture without a flame: whatever differs from it later is taken for the flame.
            var cold = studio.Draw();
            // The turn of 90 degrees points the flame to the right in the picture. Its pipe is at
            // x = 0, straight ahead of the camera, and so in the middle column.
            CarEffects.AddFlame(studio.Scene.Create("car"), new Vector3(0f, 1.5f, 4f), new Vector3(0f, 90f, 0f), length: 1f);

            for (var frame = 0; frame < 30; frame++)
            {
                var hot = studio.Draw();
                // Collects the column of each byte that changed clearly. Byte 27,208 belongs to
                // pixel 6,802, and 6,802 % 160 is column 82.
                var columns = Enumerable
                    .Range(0, cold.Bytes.Length)
                    .Where(i => Math.Abs(cold.Bytes[i] - hot.Bytes[i]) > 30)
                    .Select(i => i / 4 % cold.Width)
                    .ToArray();
                // The first frames are drawn, because Draw is what moves time on, but they are not
                // judged. With no changed byte, Min below would throw.
                if (frame < 5)
                    continue;

                // The left end must stay at the pipe, in columns 78 to 84, in every judged frame.
                Assert.InRange(columns.Min(), (cold.Width / 2) - 2, (cold.Width / 2) + 4);
                // The right end must reach column 88 at least and stop by 140, short of the
                // picture's edge.
                Assert.InRange(columns.Max(), (cold.Width / 2) + 8, cold.Width - 20);
            }
        });

    [Theory]
    [MemberData(nameof(Levels))]
    public void A_far_drop_of_rain_is_one_streak_and_no_dots(string level) =>
        fixture.Run(_ =>
        {
            using var studio = new Studio(level);
            (studio.Camera.Clear, studio.Camera.BackgroundColor) = (CameraClear.SolidColor, Color.Black);

            // The small picture shows the middle of a large one.
            studio.Camera.FieldOfView = 6f;
            // Looks up and away from the floor, so that only the drop stands out from the black
            // background.
            studio.Camera.Transform.EulerAngles = new Vector3(-20f, 0f, 0f);
            var drop = WeatherEffects.CreateRain().GetComponent<ParticleSystem>()!;
            (drop.MaxParticles, drop.StretchSeconds) = (1, 0.2f);
            // Places the single particle's source 30 units along the view, in the middle of the
            // narrow picture.
            drop.Transform.Position = studio.Camera.Transform.Position + (studio.Camera.Transform.Forward * 30f);
            drop.Transform.EulerAngles = new Vector3(8f, 90f, 0f);
            studio.Scene.Add(drop.SceneObject);
            studio.Draw();

            var picture = studio.Draw();

            // Takes the brightest red of each of the 40 middle columns. A streak lights them all,
            // while separate dots would leave a dark column between them.
            var columns = Enumerable.Range(60, 40).Select(x => Enumerable.Range(0, 90).Max(y => picture.Bytes[((y * 160) + x) * 4]));
            Assert.All(columns, brightest => Assert.InRange(brightest, 8, 255));

            // A zoom lens shows it no wider than it is.
            studio.Camera.FieldOfView = 0.7f;
            var near = studio.Draw();
            var column = Enumerable.Range(0, 90).Select(y => near.Bytes[((y * 160) + 80) * 4]).ToArray();
            // Counts the pixels of the middle column that are brighter than half its maximum,
            // which is the streak's thickness. An entirely black column counts 0 and fails.
            Assert.InRange(column.Count(brightness => brightness * 2 > column.Max()), 1, 8);
        });

    [Fact]
    public void A_sky_that_was_captured_all_around_looks_like_the_real_one() =>
        fixture.Run(_ =>
        {
            using var studio = new Studio(QualityLevels.Performance);
            // Turns upwards and to the side, so that the sky fills the view and a capture with
            // wrongly turned faces would show.
            studio.Camera.Transform.EulerAngles = new Vector3(-35f, 70f, 0f);
            studio.Draw();
            var real = studio.Draw();

            var captured = new RenderTexture("sky", 128, 128) { IsCube = true, IsHdr = true };
            // Renders the camera's surroundings into the cube texture. This has to happen before
            // the sky is replaced, or the copy would be made of itself.
            Assert.True(studio.Camera.World.Rendering.Device!.Render(studio.Camera, captured));
            studio.Camera.World.Rendering.Look.Sky = new Material(Shader.Find("CubeSky")!).Set("_Tex", captured);
            var copy = studio.Draw();

            // The copy may differ slightly, since it is sampled from faces of 128 by 128.
            Assert.InRange(Difference(real, copy), 0.0, 4.0);
        });

    [Fact]
    public void Clouds_are_brightest_around_the_sun_and_rain_hides_it() =>
        fixture.Run(_ =>
        {
            using var studio = new Studio(QualityLevels.Low);
            // Light travels along the sun's forward direction, so looking the opposite way puts
            // the sun in the middle of the picture, at column 80 and row 45.
            studio.Camera.Transform.Rotation = Rotations.Looking(-studio.Look.Sun!.Transform.Forward);
            studio.Look.Sky!.Set("_CloudCover", 1f);
            var cloudy = studio.Draw();
            studio.Look.Apply(LightPresets.Rain);
            var rainy = studio.Draw();

            // Compares a point 6 pixels beside the sun's centre with one 30 pixels away, both in
            // clouds.
            Assert.True(At(cloudy, 6) >= At(cloudy, 30), $"The sun's surroundings are {At(cloudy, 6)}, the clouds {At(cloudy, 30)}.");
            // In rain the centre may be at most 3 steps brighter than its surroundings, so no disc
            // shows through.
            Assert.InRange(At(rainy, 0), 0, At(rainy, 6) + 3);

            // The red, which a blue sky lacks, so many pixels beside the sun.
            static int At(TexturePixels picture, int aside) => picture.Bytes[((45 * 160) + 80 + aside) * 4];
        });

    [Fact]
    public void The_sun_at_noon_has_no_hard_edge_where_nothing_blooms() =>
        fixture.Run(_ =>
        {
            using var studio = new Studio(QualityLevels.Low);
            studio.Camera.Transform.Rotation = Rotations.Looking(-studio.Look.Sun!.Transform.Forward);
            // A narrow view enlarges the sun, so that its edge spreads over more pixels and a hard
            // step can be told from a soft one.
            studio.Camera.FieldOfView = 12f;
            studio.Look.Sky!.Set("_CloudDensity", 0f);
            studio.Draw();

            var picture = studio.Draw();

            // From the middle of the sun to the side.
            var light = Enumerable.Range(80, 80).Select(x => (int)picture.Bytes[((45 * 160) + x) * 4]).ToArray();
            // Takes the largest fall in brightness between neighbours: 255, 230, 200 falls by 25
            // and 30, which gives 30. At least 1 proves that the light fades at all; more than 40
            // would be a visible edge.
            Assert.InRange(light.Zip(light.Skip(1), static (here, next) => here - next).Max(), 1, 40);
        });

    [Fact]
    public void A_broken_shader_stops_with_its_file_and_line() =>
        fixture.Run(_ =>
        {
            using var studio = new Studio(QualityLevels.Low);
            // Misspells a type in the surface's source. If that text no longer occurs there,
            // Replace changes nothing and the test fails for want of an exception.
            var source = ShaderFiles.Read("varying", "light", "Bulb", "surface").Replace("vec3 shine = _Em", "vce3 shine = _Em");
            studio.AddCube("Solid", new Vector3(0f, 0f, 5f)).Material = new Material(new Shader("Lamp", source));

            // The error is expected from drawing: making the shader and its material above must
            // not throw.
            var failure = Assert.Throws<InvalidOperationException>(() => studio.Draw());

            Assert.Contains("'Lamp'", failure.Message);
            // The line is counted within the named source part, not within the text joined from
            // all four.
            Assert.Contains("Bulb:10", failure.Message);
        });

    /// <summary>
    /// The mean of the red, green and blue bytes. Alpha is left out, as an opaque picture would
    /// otherwise look brighter than it is.
    /// </summary>
    private static double Brightness(TexturePixels picture) => picture.Bytes.Where((_, index) => index % 4 != 3).Average(part => part);

    /// <summary>
    /// The mean distance of the colour bytes, from 0 for equal pictures to 255. Alpha is dropped
    /// after pairing, while the index still tells the channels apart. Distances of 10, 0 and 20 in
    /// one pixel give 10.
    /// </summary>
    private static double Difference(TexturePixels one, TexturePixels other) =>
        one.Bytes.Zip(other.Bytes, (a, b) => Math.Abs(a - b)).Where((_, index) => index % 4 != 3).Average();

    /// <summary>A floor under the open sky, seen in a small picture.</summary>
    private sealed class Studio : IDisposable
    {
        private readonly TestWorld test = new();
        private readonly PictureRenderer renderer;
        /// <summary>
        /// The size must match the one passed in Draw and the 160 and 90 in the tests' index
        /// arithmetic.
        /// </summary>
        private readonly RenderTexture target = new("picture", 160, 90);
        private readonly Mesh cube;

        public Studio(string quality)
        {
            renderer = new PictureRenderer(test.World.Rendering);
            test.World.Rendering.Quality.SetLevel(quality);
            var builder = new MeshBuilder();
            builder.Box(Vector3.Zero, Vector3.One);
            cube = builder.Build("cube");

            var sun = Scene.Create("sun").AddComponent<Light>();
            // The clouds stand still, so that two pictures do not differ merely because time has
            // passed between them.
            sun.Transform.EulerAngles = new Vector3(50f, 30f, 0f);
            (Look.Sun, Look.Sky) = (sun, new Material(ShaderFiles.Surface("Sky")).Set("_CloudSpeed", 0f));
            // Applied once the sun and the sky are set, so that the preset finds both in place.
            Look.Apply(LightPresets.Day);

            var floor = new MeshBuilder();
            // The floor reaches 50 units from the origin on each side, at height 0, where cubes
            // placed at 0.5 stand on it.
            floor.Quad(new Vector3(-50f, 0f, -50f), new Vector3(-50f, 0f, 50f), new Vector3(50f, 0f, 50f), new Vector3(50f, 0f, -50f));
            Add("Floor", floor.Build("floor"));

            Camera = Scene.Create("camera").AddComponent<Camera>();
            // The camera is not turned, so it looks along positive z, where the tests place their
            // things.
            Camera.Transform.Position = new Vector3(0f, 1.5f, 0f);
            Camera.Target = target;
        }

        public Scene Scene => test.Scene;

        public SceneLook Look => test.World.Rendering.Look;

        public Camera Camera { get; }

        /// <summary>
        /// All cubes share one mesh, but each gets a material of its own, so a colour set here
        /// changes no other cube. Without a colour the material keeps its default.
        /// </summary>
        public MeshRenderer AddCube(string surface, Vector3 place, Color? color = null)
        {
            var renderer = Add(surface, cube);
            renderer.Transform.Position = place;
            if (color is { } own)
                renderer.Material!.Color = own;
            return renderer;
        }

        public TexturePixels Draw()
        {
            // Advances before drawing, so that changes made since the last picture and the passing
            // of a frame are both in the new one.
            test.AdvanceFrames(1);
            renderer.Draw(160, 90);
            return renderer.Read(target);
        }

        /// <summary>The camera arrives at the same place each time, so that only its movement differs from rest.</summary>
        public TexturePixels DrawMoving()
        {
            var place = Camera.Transform.Position;
            // Draws once from half a unit to the left and then from the original place. The first
            // picture only provides the movement and is dropped; the camera ends where it began,
            // so calls can be repeated and compared.
            Camera.Transform.Position = place - new Vector3(0.5f, 0f, 0f);
            Draw();
            Camera.Transform.Position = place;
            return Draw();
        }

        public void Dispose()
        {
            // The renderer goes first, since it was built on the rendering state of the test
            // world.
            renderer.Dispose();
            test.Dispose();
        }

        private MeshRenderer Add(string surface, Mesh mesh)
        {
            var renderer = Scene.Create(surface).AddComponent<MeshRenderer>();
            (renderer.Mesh, renderer.Material) = (mesh, new Material(ShaderFiles.Surface(surface)));
            return renderer;
        }
    }
}
