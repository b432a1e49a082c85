using Engine.Assets;

namespace PDLX.GameData;

/// <summary>A kind of part. A car has one slot for each of its types.</summary>
public sealed class VehiclePartType : DataAsset
{
    /// <summary>Saves refer to the type by this ID.</summary>
    public string ID { get; set; } = "";

    public string DisplayName { get; set; } = "";

    /// <summary>The value at which a stat bar of the part panel is full.</summary>
    public int DefaultMaxStatForDisplay { get; set; } = 600;

    public int MaxLevel { get; set; } = 10;

    /// <summary>The text icon for this type.</summary>
    public string IconCharacter { get; set; } = "";

    protected override void OnLoaded()
    {
        if (ID.Length == 0)
            ID = AssetName;
    }
}
