using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using Lattix.GameData;
using Lattix.Kelvra.TimedUnlockables;
using Lattix.Saving;
using Lattix.Util.Content;

namespace PDLX.GameData;

/// <summary>Holds material for the player's own parts. It has to wait in a slot before it can be opened.</summary>
public sealed class Crate : InventoryItem, ITimedUnlockable, IDisplayableItem
{
    public int UnlockDurationSeconds { get; set; }

    /// <summary>The higher, the better the crate.</summary>
    public int Rarity { get; set; }

    public CurrencyAmount EarlyUnlockCost { get; set; } = new(CurrencyType.Gold, 0);

    /// <summary>One for each part that material is drawn for, common ones first.</summary>
    public List<CrateSlotConfiguration> SlotConfigurations { get; set; } = [];

    public CrateProjectPartConfiguration ProjectPartConfiguration { get; set; } = new();

    /// <summary>In every crate of this kind.</summary>
    public RewardData StaticRewards { get; set; } = new();

    /// <summary>For a player whom no draw has anything for.</summary>
    public RewardData ConsolationRewards { get; set; } = new();

    public AssetReference<Sprite>? Thumbnail { get; set; }

    public AssetReference<SceneObject>? Prefab { get; set; }

    public TimeSpan UnlockDuration => TimeSpan.FromSeconds(UnlockDurationSeconds);

    public bool WideImage => false;

    public void LoadThumbnail(Image image) => ContentLoaderHelper.LoadSprite(Thumbnail, image);
}
