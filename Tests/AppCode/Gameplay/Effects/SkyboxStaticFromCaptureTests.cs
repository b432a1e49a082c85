/*
 * Checks the component that replaces the live sky with a picture of it on a cube texture. Prepare
 * sets up a sky and installs Artist, a drawing device that only records its calls and can be told
 * to fail. The component draws after it has been in the scene for two frames, so the tests advance
 * that far before they look. They follow the picture from its size through its renewal to the
 * return of the original sky.
 */
using Engine.Rendering;
using Engine.Rendering.Materials;
using PDLX.Content.Art.Shaders;
using PDLX.DesignConsole.Picture;
using PDLX.Gameplay.Effects;
using Tests.Play.DesignConsole;

namespace Tests.AppCode.Gameplay.Effects;

public class SkyboxStaticFromCaptureTests
{
    /// <summary>
    /// Sizes are powers of two. 700 is closer to 512 than to 1024, while 768 lies exactly between
    /// them and goes up. Below 64 and above 2048 the size is held at the limit, so 5000 does not
    /// become 4096.
    /// </summary>
    [Theory]
    [InlineData(700, 512)]
    [InlineData(768, 1024)]
    [InlineData(10, 64)]
    [InlineData(5000, 2048)]
    public void The_picture_has_the_nearest_size_that_graphics_cards_like(int wanted, int size)
    {
        using var test = new TestWorld();
        var (look, device) = Prepare(test);
        var original = look.Sky;
        var sky = test.Scene.Create("Sky").AddComponent(new SkyboxStaticFromCapture { CubeFaceSize = wanted });

        test.AdvanceFrames(2);
        Assert.Equal(size, device.Skies.Single().Width);
        Assert.Same(device.Skies[0], look.Sky!.GetTexture("_Tex"));

        // Another light needs another picture, taken of the real sky once it has settled.
        look.Apply(look.Light);
        test.AdvanceFrames(1);
        // One frame after the new light there must still be only the first picture.
        Assert.Single(device.Skies);
        test.AdvanceFrames(1);
        // The old picture is released, and the second was taken with the original sky in place.
        // Otherwise the component would have photographed its own picture.
        Assert.Equal((2, true, original), (device.Skies.Count, device.Skies[0].IsDestroyed, device.Seen[1]));

        sky.Destroy();
        test.AdvanceFrames(1);
        Assert.Same(original, look.Sky);
    }

    [Fact]
    public void A_sky_that_cannot_be_drawn_stays_as_it_is()
    {
        using var test = new TestWorld();
        var (look, device) = Prepare(test);
        var original = look.Sky;
        device.Fails = true;

        test.Scene.Create("Sky").AddComponent<SkyboxStaticFromCapture>();
        test.AdvanceFrames(2);

        Assert.Same(original, look.Sky);
        // The failure is reported in the log and does not stop the scene.
        Assert.Contains(test.LogLines, static line => line.Text.Contains("could not draw the sky"));
    }

    [Fact]
    public void The_console_can_bring_the_live_sky_back_for_tuning()
    {
        using var test = new TestWorld();
        var (look, _) = Prepare(test);
        var original = look.Sky;
        test.Scene.Create("Sky").AddComponent<SkyboxStaticFromCapture>();
        test.AdvanceFrames(2);

        ConsoleDriver.Show(test, new DesignConsoleSkyboxScreen()).Press("Use Live Sky").Slide("Sun Size", 0.5f);
        // New light would normally bring a new picture two frames later. Waiting three shows that
        // the live sky stays, together with the value set on it by the slider.
        look.Apply(look.Light);
        test.AdvanceFrames(3);

        Assert.Equal((original, 0.5f), (look.Sky, look.Sky!.GetFloat("_SunSize")));
    }

    private static (SceneLook Look, Artist Device) Prepare(TestWorld test)
    {
        // Must come first, because the sky's material is made from one of these shaders.
        ShaderFiles.Register();
        var device = new Artist(test.World.Rendering);
        test.World.Rendering.Device = device;
        test.World.Rendering.Look.Sky = new Material(ShaderFiles.Surface("Sky"));
        return (test.World.Rendering.Look, device);
    }

    /// <summary>Remembers what it was asked to draw.</summary>
    private sealed class Artist(RenderWorld world) : IPictureDevice
    {
        public List<RenderTexture> Skies { get; } = [];

        /// <summary>The sky that there was to see each time.</summary>
        public List<Material?> Seen { get; } = [];

        public bool Fails { get; set; }

        public string CardName => "";

        public bool IsSoftware => true;

        public bool Render(Camera camera, RenderTexture target)
        {
            // The picture has to be a cube, and a LayerMask of 0 keeps the objects of the scene
            // out of it.
            Assert.True(target.IsCube && camera.LayerMask == 0);
            // Noted even if the drawing is set to fail. Skies and Seen grow together, so one index
            // means the same call in both.
            Skies.Add(target);
            Seen.Add(world.Look.Sky);
            return !Fails;
        }

        /// <summary>
        /// Throws so that a test fails if the component reads pixels back.
        /// </summary>
        public TexturePixels Read(RenderTexture texture) => throw new NotSupportedException();

        public void ReleaseUnusedMemory() { }
    }
}
