using Engine.UI.Graphics;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.Parts;

namespace PDLX.FlyingCoins;

/// <summary>A coin that shows a part or a car.</summary>
public sealed class PartCoin : Component, IVehiclePartView
{
    public required Image Picture { get; init; }

    public void Initialize(VehiclePartInstanceData part) => part.Part.LoadThumbnail(Picture);
}
