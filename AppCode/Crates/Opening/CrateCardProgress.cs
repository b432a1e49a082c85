using PDLX.Menu.Garage.Model;

namespace PDLX.Crates.Opening;

/// <summary>What the bar of a crate's card counts: the material for an upgrade, or the parts of a restoration.</summary>
/// <param name="Before">The count without this crate.</param>
/// <param name="IsNewUpgrade">This crate has made an upgrade possible.</param>
/// <param name="Describe">The bar's text for a count.</param>
public sealed record CrateCardProgress(
    VehiclePartInstanceData Part,
    int Before,
    int Owned,
    int Required,
    bool IsNewUpgrade,
    Func<int, string> Describe
);
