using Engine.Assets;
using Lattix.DependencyInjection;
using PDLX.Gameplay.Sounds;

namespace PDLX.FlyingCoins;

/// <summary>Coins with sounds of their own.</summary>
public class ScriptableFlyingCoinType : DataAsset, IFlyingCoinType
{
    /// <summary>When the coins set off.</summary>
    public ContentAudioClipWithVolume? PresentationSound { get; set; }

    /// <summary>One for each coin that lands.</summary>
    public ContentAudioClipWithVolume[] CollectionSounds { get; set; } = [];

    /// <summary>Null for coins that nobody sees.</summary>
    public AssetReference<SceneObject>? DispenserPrefab { get; set; }

    public bool DisplaySingleVisualCoin => false;

    public Task<FlyingCoinDispenser?> InstantiateDispenserPrefabAsync(IInstantiator di) =>
        FlyingCoinDispenser.CreateAsync<FlyingCoinDispenser>(DispenserPrefab, di);
}

/// <summary>Coins for something that is neither a currency nor an item, such as heat.</summary>
public sealed class CustomFlyingCoinType : ScriptableFlyingCoinType;
