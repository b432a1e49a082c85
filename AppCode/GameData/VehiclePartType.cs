using Engine.Assets;

namespace PDLX.GameData;

/// <summary>A place in a car that takes one part.</summary>
public sealed class VehiclePartType : DataAsset
{
    /// <summary>By which save games refer to it.</summary>
    public string ID { get; set; } = "";

    public string DisplayName { get; set; } = "";

    /// <summary>Where the bar of a stat is full.</summary>
    public int DefaultMaxStatForDisplay { get; set; } = 600;

    public int MaxLevel { get; set; } = 10;

    /// <summary>The icon that stands for it within texts.</summary>
    public string IconCharacter { get; set; } = "";

    protected override void OnLoaded()
    {
        if (ID.Length == 0)
            ID = AssetName;
    }
}
