using Engine.Assets;
using Lattix.GameData;
using Lattix.Kelvra.ConvertibleItemLoop;

namespace PDLX.Crates;

/// <summary>In which order players get their crates.</summary>
public sealed class CrateLoop : DataAsset, IConvertibleItemLoopData<Crate>
{
    /// <summary>Turns into the next crate.</summary>
    public InventoryItem? LoopToken { get; set; }

    public Crate[] InitialCrates { get; set; } = [];

    public Crate[] LoopingCrates { get; set; } = [];

    Crate[] IConvertibleItemLoopData<Crate>.InitialItems => InitialCrates;

    Crate[] IConvertibleItemLoopData<Crate>.LoopingItems => LoopingCrates;
}
