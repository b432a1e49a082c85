using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Menu.Garage.Model;

namespace PDLX.Menu.Garage.Parts;

/// <summary>A plain card for choosing an owned car: its name with the brand's logo, and its picture.</summary>
public sealed class VehiclePartCard : Component
{
    private VehicleInstanceData? shown;

    public required Label PartNameText { get; init; }

    public required Image PartIcon { get; init; }

    public required Image EmptyPartIcon { get; init; }

    public UiEvent<VehicleInstanceData?> PartSelected { get; } = new();

    public void Set(VehicleInstanceData vehicle)
    {
        shown = vehicle;
        PartNameText.Text = $"<nobr>{vehicle.Vehicle.Name}{vehicle.Vehicle.Brand?.LogoTextSprite}</nobr>";
        vehicle.Vehicle.LoadThumbnail(PartIcon);
        vehicle.Vehicle.LoadThumbnail(EmptyPartIcon);
    }

    public void OnPartSelected() => PartSelected.Invoke(shown);
}
