/*
 * Matches coin types by class and not by instance, so one target serves every crew member or every
 * vehicle part.
 */
using PDLX.GameData;

namespace PDLX.FlyingCoins;

/// <summary>Where all items of a category land.</summary>
public sealed class InventoryFlyingCoinTarget : FlyingCoinTargetComponent
{
    public enum InventoryFlyingCoinCategory
    {
        /// <summary>
        /// Matches no type, so a target left at this default is never found.
        /// </summary>
        Unset = 0,
        CrewMember = 1,
        VehiclePart = 2,
    }

    public InventoryFlyingCoinCategory Category { get; set; }

    public override bool IsTargetForType(IFlyingCoinType type) =>
        Category switch
        {
            InventoryFlyingCoinCategory.CrewMember => type is CrewMember,
            InventoryFlyingCoinCategory.VehiclePart => type is VehiclePart,
            _ => false,
        };
}
