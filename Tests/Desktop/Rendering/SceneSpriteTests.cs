/*
 * Draws a scene with one wall and two coins into the shared window and reads two pixels back, at a
 * low and a high quality level. The scene is drawn first and the layers of the user interface
 * after it, with the depth of the scene restored for them, so a sprite behind the wall has to lose
 * its pixels. The whole test runs on the window's thread through the fixture.
 */
using Engine.Rendering;
using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using PDLX.Content.Art.Shaders;
using PDLX.Desktop.Drawing;
using PDLX.Desktop.Rendering;
using PDLX.Kit.Painting;
using SkiaSharp;

namespace Tests.Desktop.Rendering;

[Collection(WindowFixture.Collection)]
public sealed class SceneSpriteTests(WindowFixture fixture)
{
    private const uint Green = 0x00FF00;

    [Theory]
    [InlineData(QualityLevels.Low)]
    [InlineData(QualityLevels.High)]
    public void A_wall_hides_the_sprites_behind_it_and_none_before_it(string quality) =>
        fixture.Run(window =>
        {
            using var test = new TestWorld();
            using var pictures = new PictureRenderer(test.World.Rendering);
            // Takes both functions from the picture renderer, so it is declared after it and
            // disposed of before it.
            using var ui = new UiRenderer(pictures.TextureOf, pictures.RestoreDepth);
            test.World.Rendering.Quality.SetLevel(quality);
            test.Scene.Create("camera").AddComponent<Camera>();
            var wall = new MeshBuilder();
            wall.Box(new Vector3(0f, 0f, 10f), new Vector3(20f, 20f, 1f));
            test.Scene.Create("wall")
                .AddComponent(new MeshRenderer { Mesh = wall.Build("wall"), Materials = [new Material(ShaderFiles.Surface("Solid"))] });
            // The coins stand to either side of the middle, at -1/7 and 2/14 of their distance, so
            // neither can cover the other's pixel.
            AddCoin(new Vector3(-1f, 0f, 7f));
            AddCoin(new Vector3(2f, 0f, 14f));
            test.AdvanceFrames(1);

            window.BeginPicture();
            pictures.Draw(window.Width, window.Height);
            ui.Draw(test.World.Layers, window.Width, window.Height);
            // The pixels are read before EndPicture, while the picture is still open.
            var picture = new WindowPicture(window.ReadPicture());
            window.EndPicture();

            // Each coin's middle, as its distance shows it.
            Assert.Equal(Green, picture.At(SeenAt(-1f, 7f)));
            Assert.NotEqual(Green, picture.At(SeenAt(2f, 14f)));

            void AddCoin(Vector3 place)
            {
                var coin = test.Scene.Create("coin");
                coin.Transform.Position = place;
                coin.AddComponent(
                    new SpriteRenderer
                    {
                        Sprite = new PaintedSprite("coin", new Vector2(100f), static canvas => canvas.Clear(new SKColor(0, 255, 0))),
                    }
                );
            }

            Vector2 SeenAt(float x, float z)
            {
                // The viewport runs from 0 to 1, so 0.5 becomes pixel 640 in a window 1280 wide.
                var seen = test.World.Rendering.MainCamera!.WorldToViewport(new Vector3(x, 0f, z));
                return new Vector2(seen.X * window.Width, seen.Y * window.Height);
            }
        });
}
