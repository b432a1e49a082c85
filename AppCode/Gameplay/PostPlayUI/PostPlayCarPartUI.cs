using Engine.UI.Graphics;
using PDLX.GameData;

namespace PDLX.Gameplay.PostPlayUI;

/// <summary>A part's thumbnail on the colour of its rarity.</summary>
public sealed class PostPlayCarPartUI : Component
{
    public required Image Thumbnail { get; init; }

    public required Image RarityBackground { get; init; }

    /// <param name="part">Null leaves the place empty.</param>
    public void SetPart(VehiclePart? part)
    {
        part?.LoadThumbnail(Thumbnail);
        part?.Rarity?.LoadPostPlayBackground(RarityBackground);
    }
}
