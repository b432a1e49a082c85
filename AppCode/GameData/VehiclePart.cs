using Engine.Assets;
using Engine.Drawing;
using Engine.UI.Graphics;
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Util.VKS;
using PDLX.FlyingCoins;
using PDLX.Menu;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.Parts;

namespace PDLX.GameData;

/// <summary>A part that can be fitted to cars. Its stats grow with its level.</summary>
public class VehiclePart : FlyingCoinInventoryItem<GameObjectFlyingCoinDispenser>, IDisplayableItem
{
    private const string UpgradeSource = "Part Upgrade";

    public Brand? Brand { get; set; }

    public int StartingLevel { get; set; } = 1;

    /// <summary>The item that upgrades cost besides cash.</summary>
    public InventoryItem? UpgradeMaterial { get; set; }

    public VehiclePartType? PartType { get; set; }

    public int BasePower { get; set; }

    public int BaseTorque { get; set; }

    public int BaseEndurance { get; set; }

    public int BaseHandling { get; set; }

    public float BaseAbilityAmount { get; set; }

    public float PerLevelPowerEarly { get; set; }

    public float PerLevelPowerLate { get; set; }

    public float PerLevelTorqueEarly { get; set; }

    public float PerLevelTorqueLate { get; set; }

    public float PerLevelEnduranceEarly { get; set; }

    public float PerLevelEnduranceLate { get; set; }

    public float PerLevelHandlingEarly { get; set; }

    public float PerLevelHandlingLate { get; set; }

    public float PerLevelAbilityAmount { get; set; }

    public PartRarity? Rarity { get; set; }

    public SerializableExpression? AbilityDescription { get; set; }

    /// <summary>Changes the stats of the car that the part is fitted to.</summary>
    public SerializableProgram? AbilityProgram { get; set; }

    /// <summary>Abilities with lower numbers run first.</summary>
    public int AbilityEvaluationOrder { get; set; }

    public AssetReference<Sprite>? Icon { get; set; }

    /// <summary>A larger picture; <see cref="Icon"/> is used when there is none.</summary>
    public AssetReference<Sprite>? DetailIcon { get; set; }

    public bool ApplyAbilityBeforeStatPostProcessing => AbilityEvaluationOrder < -10;

    /// <summary>The price of the next level: material, then cash.</summary>
    public ISpendable[] GetUpgradeCost(CurrencyManager currencyManager, InventoryManager inventoryManager, int currentLevel) =>
        [
            inventoryManager.GetSpendable(UpgradeMaterial!, Rarity!.PartsUpgradeCost[currentLevel - 1]),
            currencyManager.GetSpendable(CurrencyType.Cash, Rarity.CashUpgradeCost[currentLevel - 1], UpgradeSource),
        ];

    public virtual bool WideImage => false;

    public virtual void LoadThumbnail(Image image) => ImageUtil.LoadSpriteWithFade(Icon, image, ImageUtil.ItemFadeSeconds);

    public void LoadDetailThumbnail(Image image) =>
        ImageUtil.LoadSpriteWithFade(DetailIcon is { IsValid: true } ? DetailIcon : Icon, image, ImageUtil.ItemFadeSeconds);

    /// <summary>Each coin shows the part as a new one.</summary>
    protected override Task InitializeFlyingCoinDispenserAsync(GameObjectFlyingCoinDispenser dispenser)
    {
        dispenser.Initialize(coin =>
            coin.GetComponentInChildren<IVehiclePartView>(includeInactive: true)
                ?.Initialize(new VehiclePartInstanceData(this, StartingLevel, alreadySeen: false))
        );
        return Task.CompletedTask;
    }
}
