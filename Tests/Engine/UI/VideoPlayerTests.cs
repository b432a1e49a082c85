/*
 * Plays a three-frame GIF from disk through a VideoPlayer and checks what reaches the RawImage on
 * the same object. Both tests write the embedded bytes to a file, add the player with that file's
 * address, and wait until the screen has a texture before they measure anything. One damages the
 * bytes first; the other steps the test clock and reads the painted pixels back as colour names.
 */
using Engine.Rendering.Materials;
using Engine.UI.Graphics;
using PDLX.Kit.Painting;

namespace Tests.Engine.UI;

public sealed class VideoPlayerTests
{
    /// <summary>Two pixels in three frames of a tenth of a second; each but the first changes one pixel.</summary>
    private const string Video =
        "R0lGODlhAgABAJEAAP8AAAD/AAAA/wAAACH5BAQKAAAALAAAAAACAAEAAAICBFEAIfkEBAoAAAAsAQAAAAEAAQAAAgJMAQAh+QQECgAAACwAAAAAAQABAAACAlQBADs=";

    [Fact]
    public void A_damaged_video_stops_at_its_last_whole_frame()
    {
        using var ui = new CanvasFixture();
        ui.Test.World.Pictures = new PictureMaker();
        var path = Path.Combine(ui.Test.Device.PersistentDataPath, "video.gif");
        var file = Convert.FromBase64String(Video);
        // The damage lies near the end, in the last frame's data, so two frames stay whole and
        // playback rests at index 1.
        file[^6] = 0xFF;
        File.WriteAllBytes(path, file);
        var screen = ui.Add("screen", 0f, 0f, 200f, 100f).AddComponent<RawImage>();
        var player = screen.SceneObject.AddComponent(new VideoPlayer { Url = new Uri(path).AbsoluteUri });

        ui.Test.AdvanceUntil(() => screen.Texture is not null, "the video");
        // A second outlasts the whole video of 0.3 seconds, so a player that could go past frame 1
        // would have done so.
        ui.Test.Advance(1);

        Assert.Equal((1, 2), (player.Frame, screen.Texture!.Width));
        Assert.Single(ui.Test.LogLines, static line => line.Text.Contains("ends at frame", StringComparison.Ordinal));
    }

    [Fact]
    public void Frames_follow_the_clock_and_begin_anew()
    {
        using var ui = new CanvasFixture();
        ui.Test.World.Pictures = new PictureMaker();
        var path = Path.Combine(ui.Test.Device.PersistentDataPath, "video.gif");
        File.WriteAllBytes(path, Convert.FromBase64String(Video));
        var screen = ui.Add("screen", 0f, 0f, 200f, 100f).AddComponent<RawImage>();
        var player = screen.SceneObject.AddComponent(new VideoPlayer { Url = new Uri(path).AbsoluteUri });

        ui.Test.AdvanceUntil(() => screen.Texture is not null, "the video");
        // Half a frame's time puts the readings mid-frame, at 0.05, 0.15, 0.25 and 0.35 seconds.
        // The last is past the end, where the final picture stays because the player does not loop
        // yet.
        ui.Test.Advance(0.05);
        var seen = new List<string> { Describe() };
        for (var i = 0; i < 3; i++)
        {
            ui.Test.Advance(0.1);
            seen.Add(Describe());
        }

        Assert.Equal(["red red", "red green", "blue green", "blue green"], seen);
        player.IsLooping = true;
        ui.Test.Advance(0.05);
        Assert.Equal("red red", Describe());
        player.Frame = 2;
        ui.Test.AdvanceFrames(1);
        Assert.Equal("blue green", Describe());

        string Describe() =>
            string.Join(
                ' ',
                ((PaintedTexture)screen.Texture!)
                    .Pixels.Bytes.Chunk(4)
                    .Select(pixel =>
                        pixel switch
                        {
                            [255, 0, 0, 255] => "red",
                            [0, 255, 0, 255] => "green",
                            [0, 0, 255, 255] => "blue",
                            _ => "other",
                        }
                    )
            );
    }
}
