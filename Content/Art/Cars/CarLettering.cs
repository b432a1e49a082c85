using Engine.Text;
using SkiaSharp;

namespace PDLX.Content.Art.Cars;

/// <summary>The typefaces that cars are lettered with.</summary>
public static class CarLettering
{
    private static readonly Lazy<SKTypeface> BoldFace = new(() => SKTypeface.FromData(SKData.CreateCopy(Inter.Files[^1])));

    public static SKTypeface Bold => BoldFace.Value;
}
