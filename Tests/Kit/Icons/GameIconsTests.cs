/*
 * Paints each icon and checks that a plausible area of it is opaque.
 */
using PDLX.Kit.Icons;

namespace Tests.Kit.Icons;

public sealed class GameIconsTests
{
    [Fact]
    public void Every_icon_can_be_painted_and_shows_something()
    {
        Assert.All(
            GameIcons.All,
            icon =>
            {
                // Byte 3 of every four is alpha, so this keeps one value per pixel.
                var alphas = icon.ToPixels(pixelsPerUnit: 2f).Bytes.Where((_, index) => index % 4 == 3);
                Assert.InRange(alphas.Count(alpha => alpha > 128), 100, 2000);
            }
        );
    }
}
