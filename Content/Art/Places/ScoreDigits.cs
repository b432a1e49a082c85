/*
 * Shows scores as flat quads that each cut one character out of a painted strip. The strip is
 * painted when a material is first created and shared by the later ones, while Write only works
 * out corners and texture coordinates. Painting and writing meet in the order of Characters, which
 * numbers the cells for both.
 */
using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using PDLX.Content.Art.Shaders;
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Content.Art.Places;

/// <summary>The glowing numbers of the scoreboards.</summary>
public static class ScoreDigits
{
    /// <summary>
    /// A character's index is its cell: 7 for '7', 10 for the point, 11 for the blank. The blank
    /// has to stay last, because Paint trims it off and leaves its cell as bare background.
    /// </summary>
    private const string Characters = "0123456789. ";
    private const int CellWidth = 64;
    private const int CellHeight = 96;

    private static readonly Lazy<PaintedTexture> Painted = new(Paint);

    public static Material CreateMaterial() =>
        new Material(ShaderFiles.Surface("Picture"), "digits").Set("_MainTex", Painted.Value).Set("_Glow", 1.6f);

    /// <summary>Writes lines under each other, for whoever looks along z. The lower left corner lies at the origin.</summary>
    public static Mesh Write(float width, float height, params ReadOnlySpan<string> lines)
    {
        var digits = new MeshBuilder();
        for (var row = 0; row < lines.Length; row++)
        {
            // Every line fills the whole width, so a shorter one gets wider characters unless it
            // is padded with blanks. An empty line adds no quads but keeps its share of the
            // height.
            var size = new Vector2(width / lines[row].Length, height / lines.Length);
            for (var column = 0; column < lines[row].Length; column++)
            {
                // IndexOf gives -1 for a character without a cell, which then shows as cell 0, the
                // digit 0.
                var cell = Math.Max(0, Characters.IndexOf(lines[row][column]));
                // The first line belongs on top while y counts upwards: of two lines, the first
                // starts at size.Y and the second at 0.
                var corner = new Vector3(column * size.X, (lines.Length - 1 - row) * size.Y, 0f);
                digits.Quad(
                    corner,
                    corner + new Vector3(0f, size.Y, 0f),
                    corner + new Vector3(size, 0f),
                    corner + new Vector3(size.X, 0f, 0f),
                    new Vector2(cell / (float)Characters.Length, 0f),
                    new Vector2((cell + 1f) / Characters.Length, 1f)
                );
            }
        }

        return digits.Build("digits");
    }

    private static PaintedTexture Paint()
    {
        var sprite = new PaintedSprite(
            "digits",
            new Vector2(CellWidth * Characters.Length, CellHeight),
            static canvas =>
            {
                canvas.Clear(new SKColor(0x0C, 0x0C, 0x0E));
                using var amber = new SKPaint { Color = new SKColor(0xFF, 0xB4, 0x30), IsAntialias = true };
                // The origin moves to the middle of the first cell, and on by one cell after each
                // character.
                canvas.Translate(CellWidth / 2f, CellHeight / 2f);
                foreach (var character in Characters.TrimEnd())
                {
                    if (character == '.')
                    {
                        // Here y points down, so this puts the point about 28 pixels below the
                        // middle.
                        canvas.DrawCircle(0f, CellHeight * 0.29f, CellWidth * 0.11f, amber);
                    }
                    else
                    {
                        using var letter = CarLettering.Outline(character.ToString(), CellHeight * 0.66f, lean: 0f, narrow: 1f);
                        canvas.DrawPath(letter, amber);
                    }

                    canvas.Translate(CellWidth, 0f);
                }
            }
        );
        return new PaintedTexture(sprite.Name, sprite.ToPixels(1f)) { IsOnlyDrawn = true };
    }
}
