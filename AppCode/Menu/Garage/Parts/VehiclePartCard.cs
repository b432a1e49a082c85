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

/// <summary>One named stat bar on a <see cref="VehiclePartCard"/>.</summary>
public sealed class VehiclePartCardStatRow : Component
{
    public required Label NameText { get; init; }

    public required Image StatBar { get; init; }

    public required Image StatBarFill { get; init; }

    public void Set(string statName, float fillAmount, Color barColor)
    {
        NameText.Text = statName;
        StatBar.FillAmount = fillAmount;
        StatBarFill.Color = barColor;
    }
}
