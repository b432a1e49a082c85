using Engine.Assets;
using Lattix.DependencyInjection;
using PDLX.Gameplay.Sounds;

namespace PDLX.FlyingCoins;

/// <summary>A coin type of the catalogue, with its sounds and its template.</summary>
public class ScriptableFlyingCoinType : DataAsset, IFlyingCoinType
{
    /// <summary>Played when the flight starts.</summary>
    public ContentAudioClipWithVolume? PresentationSound { get; set; }

    /// <summary>One of them is played for each coin that lands.</summary>
    public ContentAudioClipWithVolume[] CollectionSounds { get; set; } = [];

    /// <summary>Without it, the coins are not shown and land at once.</summary>
    public AssetReference<SceneObject>? DispenserPrefab { get; set; }

    public bool DisplaySingleVisualCoin => false;

    public Task<FlyingCoinDispenser?> InstantiateDispenserPrefabAsync(IInstantiator di) =>
        FlyingCoinDispenser.CreateAsync<FlyingCoinDispenser>(DispenserPrefab, di);
}

/// <summary>Coins for something that is neither a currency nor an item, such as heat.</summary>
public sealed class CustomFlyingCoinType : ScriptableFlyingCoinType;
