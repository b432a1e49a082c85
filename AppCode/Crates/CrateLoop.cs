using Engine.Assets;
using Lattix.GameData;
using Lattix.Kelvra.ConvertibleItemLoop;

namespace PDLX.Crates;

/// <summary>The order in which players get crates.</summary>
public sealed class CrateLoop : DataAsset, IConvertibleItemLoopData<Crate>
{
    /// <summary>A reward token that becomes the next crate.</summary>
    public InventoryItem? LoopToken { get; set; }

    public Crate[] InitialCrates { get; set; } = [];

    public Crate[] LoopingCrates { get; set; } = [];

    Crate[] IConvertibleItemLoopData<Crate>.InitialItems => InitialCrates;

    Crate[] IConvertibleItemLoopData<Crate>.LoopingItems => LoopingCrates;
}
