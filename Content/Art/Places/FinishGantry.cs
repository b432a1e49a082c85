/*
 * Builds the parts of the finish bridge as separate meshes: the steel frame, the lamps of a lane,
 * the scoreboard case and the two faces of the sign, with a painted material for the sign. The
 * frame, lamps and sign take their places from Reach, Height and SignHeight, so they keep fitting
 * when one of these changes. PaintSign uses the same measures for its picture, which keeps the
 * proportions of the quads from BuildSign.
 */
using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using PDLX.Content.Art.Shaders;
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Content.Art.Places;

/// <summary>A bridge over the finish with the place's name on it, and posts for the scoreboards. It stands at z 0 and faces -z.</summary>
public static class FinishGantry
{
    /// <summary>
    /// Half the span: the posts stand at -9.2 and 9.2.
    /// </summary>
    private const float Reach = 9.2f;
    private const float Height = 7.6f;
    private const float SignHeight = 1.9f;
    private const int PixelsPerMeter = 64;

    private static readonly uint Steel = Gloss.Metal(Color.FromHex(0x9CA2AC), 0.3f);

    public static Mesh BuildFrame()
    {
        var frame = new MeshBuilder { Color = Steel };
        foreach (var side in (float[])[-1f, 1f])
        {
            foreach (var z in (float[])[0.2f, 1.2f])
                frame.Box(new Vector3(Reach * side, Height / 2f, z), new Vector3(0.2f, Height, 0.2f));
        }

        foreach (var (y, z) in ((float, float)[])[(Height, 0.2f), (Height, 1.2f), (Height - SignHeight, 0.2f), (Height - SignHeight, 1.2f)])
            frame.Box(new Vector3(0f, y, z), new Vector3(2f * Reach, 0.14f, 0.14f));
        // Twelve braces of 1.53 m fill the span. The 0.1 absorbs the rounding that adds up in x;
        // without it a thirteenth brace could start at 9.2 and stick out of the frame.
        for (var x = -Reach; x < Reach - 0.1f; x += Reach / 6f)
            frame.Tube(new Vector3(x, Height - SignHeight, 1.2f), new Vector3(x + (Reach / 6f), Height, 1.2f), 0.05f, 4);
        return frame.Build("gantry");
    }

    /// <summary>Lamps over one lane, which burn for its winner.</summary>
    /// <param name="side">-1 for the left lane, 1 for the right one.</param>
    public static Mesh BuildLamps(float side)
    {
        var lamps = new MeshBuilder();
        // Five lamps reach 1.24 m to either side of the lane's middle, and hang 0.2 m below the
        // lower beams.
        for (var i = -2; i <= 2; i++)
            lamps.Sphere(new Vector3((TrackLayout.LaneX * side) + (i * 0.62f), Height - SignHeight - 0.2f, 0f), 0.17f, 10);
        return lamps.Build("finish lamps");
    }

    /// <summary>A case on two posts for numbers of a size, whose lower left corner lies at the origin.</summary>
    public static Mesh BuildBoard(float width, float height)
    {
        var board = new MeshBuilder { Color = Gloss.Paint(Color.FromHex(0x1B1B20), 0.4f) };
        board.Box(new Vector3(width / 2f, height / 2f, 0f), new Vector3(width + 0.5f, height + 0.5f, 0.3f));
        board.Color = Steel;
        // The posts run from y -2.8 up to 0, so the board's origin belongs 2.8 m above the ground.
        // A width above 1.2 keeps the left post left of the right one.
        foreach (var x in (float[])[0.6f, width - 0.6f])
            board.Box(new Vector3(x, -1.4f, 0.1f), new Vector3(0.2f, 2.8f, 0.2f));
        return board.Build("scoreboard");
    }

    /// <summary>Seen from the start and from behind.</summary>
    public static Mesh BuildSign()
    {
        var sign = new MeshBuilder();
        // For the rear face side is -1, which swaps left and right and so turns the quad towards
        // +z. Both faces lie clear of the beams at z 0.2 and 1.2, which would otherwise cut
        // through them.
        foreach (var (z, side) in ((float, float)[])[(0f, 1f), (1.4f, -1f)])
        {
            var (left, right) = (new Vector3(-Reach * side, Height - SignHeight, z), new Vector3(Reach * side, Height - SignHeight, z));
            var up = new Vector3(0f, SignHeight, 0f);
            sign.Quad(left, left + up, right + up, right);
        }

        return sign.Build("gantry sign");
    }

    public static Material PaintSign(string placeName)
    {
        // 2 * 9.2 * 64 gives about 1178 pixels, and the height comes to about 122.
        const float width = 2f * Reach * PixelsPerMeter;
        const float height = SignHeight * PixelsPerMeter;
        var sprite = new PaintedSprite(
            "gantry sign",
            new Vector2(width, height),
            canvas =>
            {
                using var dark = new SKPaint { Color = new SKColor(0x14, 0x13, 0x18) };
                using var light = new SKPaint { Color = new SKColor(0xF4, 0xF1, 0xEA), IsAntialias = true };
                canvas.DrawRect(0f, 0f, width, height, dark);

                // Chequers at both ends.
                const float square = height / 6f;
                // Nine columns of six squares: i = 7 is column 1, row 1, an even sum, so it is
                // painted. The right end counts its columns from the edge inwards and mirrors the
                // left.
                for (var i = 0; i < 54; i++)
                {
                    var (column, row) = (i / 6, i % 6);
                    if ((column + row) % 2 != 0)
                        continue;

                    canvas.DrawRect(column * square, row * square, square, square, light);
                    canvas.DrawRect(width - ((column + 1) * square), row * square, square, square, light);
                }

                using var letters = CarLettering.Outline(placeName.ToUpperInvariant(), height * 0.56f, narrow: 1f);
                // Moves the origin to the middle for the letters, so it has to follow the
                // chequers, which count from the corner.
                canvas.Translate(width / 2f, height / 2f);
                canvas.DrawPath(letters, light);
            }
        );
        return new Material(ShaderFiles.Surface("Picture"), sprite.Name).Set(
            "_MainTex",
            new PaintedTexture(sprite.Name, sprite.ToPixels(1f)) { IsOnlyDrawn = true }
        );
    }
}
