using Engine.Assets;
using PDLX.Gameplay.Sounds;

namespace PDLX.FlyingCoins;

/// <summary>Coins with sounds of their own.</summary>
public class ScriptableFlyingCoinType : DataAsset, IFlyingCoinType
{
    /// <summary>When the coins set off.</summary>
    public ContentAudioClipWithVolume? PresentationSound { get; set; }

    /// <summary>One for each coin that lands.</summary>
    public ContentAudioClipWithVolume[] CollectionSounds { get; set; } = [];
}
