namespace PDLX.GameData;

internal static class UpgradeMaterials
{
    /// <summary>The first part whose upgrade material has this ID; null when there is none.</summary>
    public static VehiclePart? FindPartUpgradedWith(this AppConfiguration configuration, string materialId) =>
        Array.Find(configuration.Inventory.GetItems<VehiclePart>(), part => part.UpgradeMaterial?.ID == materialId);
}
