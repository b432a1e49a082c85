/*
 * Checks which quality tier Settings derives from the card name, processor and memory, and that a
 * stored preference overrules it at launch. Each case puts its figures into a fresh TestGame, with
 * Card standing in for the graphics device.
 */
using Engine.Platform;
using Engine.Rendering;
using Engine.Rendering.Materials;
using PDLX.Menu;

namespace Tests.AppCode.Menu;

public class GraphicsQualityTests
{
    [Theory]
    [InlineData("little memory", "Quick 9000", 3200, 8, 3000, 0)]
    [InlineData("a card of a weak family", "Mali-G52", 3200, 8, 12288, 1)]
    [InlineData("a later one of it", "Mali-G76", 3200, 8, 12288, 2)]
    [InlineData("all of an old family", "Mali-T9000", 3200, 8, 12288, 1)]
    [InlineData("weak up to a model", "Adreno (TM) 619", 3200, 8, 12288, 1)]
    [InlineData("strong from the next", "Adreno (TM) 640", 3200, 8, 12288, 2)]
    [InlineData("figures that promise too much", "Adreno (TM) 630", 2650, 8, 8192, 1)]
    [InlineData("a slow processor", "Quick 9000", 1800, 8, 8192, 1)]
    [InlineData("a fast machine", "Quick 9000", 3000, 8, 16384, 2)]
    [InlineData("no card at all", "software", 3200, 8, 16384, 0)]
    public void The_device_decides_until_the_player_does(string device, string card, int megahertz, int cores, int megabytes, int expected)
    {
        using var game = new TestGame();
        var test = game.Test;
        test.Device.Hardware = new HardwareInfo(megahertz, cores, megabytes);
        test.World.Rendering.Device = new Card(card);
        // Passes the description as the message, so that a failing case names its device.
        Assert.True(expected == Settings.GetGraphicsQualityTier(), device);

        // The stored 5 lies above the tiers 0 to 2 of the cases, and the launch settles on "high"
        // even where the device alone would get 0.
        test.World.Preferences.Set("GraphicsQuality", 5);
        game.Get<Settings>().ApplyGraphicsQualityOnLaunch();
        Assert.Equal("high", test.World.Rendering.Quality.Current.Name);
    }

    /// <summary>
    /// Only the name and the software flag matter here. Read throws, so a test that came to depend
    /// on pixels would fail at once.
    /// </summary>
    private sealed class Card(string name) : IPictureDevice
    {
        public string CardName => name;

        public bool IsSoftware => name == "software";

        public bool Render(Camera camera, RenderTexture target) => true;

        public TexturePixels Read(RenderTexture texture) => throw new NotSupportedException();

        public void ReleaseUnusedMemory() { }
    }
}
