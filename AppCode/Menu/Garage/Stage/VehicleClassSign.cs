/*
 * Writes the selected car's rarity and tags into a label, once at the start and again whenever the
 * garage reports another car, until the component is destroyed.
 */
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;

namespace PDLX.Menu.Garage.Stage;

/// <summary>Names the selected car's rarity and tags, which race events and abilities ask for.</summary>
public sealed class VehicleClassSign : Component, IInjectOnLoad
{
    public required Label Text { get; init; }

    [InjectedProperty]
    private GarageController Garage { get; set; } = null!;

    protected override void Start()
    {
        Garage.VehicleBodyChanged += Show;
        // The event tells only of later changes, so the current car is shown here.
        Show(Garage.VehicleSelection.VehicleBody!);
    }

    protected override void OnDestroyed() => Garage.VehicleBodyChanged -= Show;

    /// <summary>
    /// The rarity comes first, then the tags in their own order.
    /// </summary>
    private void Show(VehicleBody body) => Text.Text = string.Join("  •  ", body.Tags.Prepend(body.Rarity?.DisplayName));
}
