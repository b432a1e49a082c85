/*
 * Checks that a painted texture can drop its pixels and still supply the same mipmap levels, until
 * Release gives it up for good.
 */
using Engine.Rendering.Materials;

namespace Tests.Engine.Rendering;

public sealed class PaintedTextureTests
{
    [Fact]
    public void A_texture_that_was_uploaded_small_can_still_be_uploaded_whole()
    {
        using var test = new TestWorld();
        byte[] painted = [.. Enumerable.Range(0, 8 * 4 * 4).Select(static value => (byte)(value * 7))];
        var texture = new PaintedTexture("paint", new TexturePixels(8, 4, painted)) { IsOnlyDrawn = true };
        // Taken before the release, as the yardstick for the levels afterwards.
        var levels = texture.Levels.Select(static level => level.Bytes).ToArray();

        texture.ReleaseMipmaps();
        // The pixels do not have to be gone at once, so frames run until they are.
        test.AdvanceUntil(() => texture.Pixels.Bytes.Length == 0, "the compressed pixels");

        Assert.False(texture.IsReleased);
        Assert.Equal(levels, texture.Levels.Select(static level => level.Bytes));
        texture.Release();
        Assert.True(texture.IsReleased);
    }
}
