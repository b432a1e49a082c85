/*
 * Loads a car's picture through the content system, paints it on a Skia surface and judges two of
 * its pixels, then loads it again with the graphics device removed. The body runs inside the
 * window fixture, and Load advances the test world until the content handle is done.
 */
using Engine.Drawing;
using PDLX.Content.Templates.Cars;
using PDLX.Desktop.Rendering;
using PDLX.Kit.Painting;
using SkiaSharp;

namespace Tests.Desktop.Rendering;

[Collection(WindowFixture.Collection)]
public class CarPictureTests(WindowFixture fixture)
{
    [Fact]
    public void A_menu_gets_a_picture_of_a_car_before_a_clear_background() =>
        fixture.Run(_ =>
        {
            using var test = new TestWorld();
            using var renderer = new PictureRenderer(test.World.Rendering);
            CarTemplates.Register(test.World);

            var picture = Load(test);
            using var surface = SKSurface.Create(new SKImageInfo(640, 360, SKColorType.Rgba8888, SKAlphaType.Premul));
            picture.Paint(surface.Canvas);
            using var pixels = surface.PeekPixels();

            // The top edge above the car must be fully transparent, while the door further down
            // must be opaque.
            Assert.Equal(0, pixels.GetPixelColor(320, 4).Alpha);
            var door = pixels.GetPixelColor(330, 220);
            Assert.Equal(255, door.Alpha);
            // Green only has to be the strongest channel, so the lighting may change the exact
            // shade.
            Assert.True(door.Green > door.Red && door.Green > door.Blue, $"The door of a green car is {door}.");

            // Once taken it comes from the disk, even without anything to draw with.
            test.World.Rendering.Device = null;
            Assert.Equal(picture.Size, Load(test).Size);
        });

    private static SkiaSprite Load(TestWorld test)
    {
        var handle = test.World.Content.LoadAsync<Sprite>(CarTemplates.AddressOf("Limehound"));
        test.AdvanceUntil(() => handle.IsDone, "the picture");
        Assert.Null(handle.Error);
        return (SkiaSprite)handle.Result!;
    }
}
