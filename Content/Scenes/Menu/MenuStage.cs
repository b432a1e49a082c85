using Engine.Rendering.Cameras;
using PDLX.Menu.Garage.Stage;
using PDLX.Menu.Navigation;

namespace PDLX.Content.Scenes.Menu;

/// <summary>Moves the player's car and the view between the strip and the workshop as the menu's page changes.</summary>
internal sealed class MenuStage : Component
{
    /// <summary>The car shows its front and one side to the camera, which looks down the strip.</summary>
    private const float HeadingOnStrip = 143f;

    private const float UsualLengthMeters = 5.5f;

    private static readonly Vector3 CarOnStrip = new(-0.17f, 0f, 17.55f);

    /// <summary>A longer car stands further back, so that its nose stays clear of the Race button.</summary>
    private static readonly Vector3 ShiftPerExtraMeter = new(-0.2f, 0f, 0.8f);

    private bool? isShownInGarage;

    public required MenuWorld Menu { get; init; }

    public required GarageStage Workshop { get; init; }

    /// <summary>Outranks the workshop's camera while it is active.</summary>
    public required VirtualCamera StripCamera { get; init; }

    protected override void LateUpdate()
    {
        // The length changes whenever a car has loaded, also while the page stays the same.
        var car = Workshop.Displayer.Transform;
        var extraMeters = Math.Max(0f, Workshop.Displayer.VehicleLengthMeters - UsualLengthMeters);
        var place = Menu.IsInGarage ? Vector3.Zero : CarOnStrip + (ShiftPerExtraMeter * extraMeters);
        if (car.LocalPosition != place)
            car.LocalPosition = place;
        if (isShownInGarage == Menu.IsInGarage)
            return;

        isShownInGarage = Menu.IsInGarage;
        StripCamera.SceneObject.IsActive = !Menu.IsInGarage;
        Workshop.Sign.IsActive = Menu.IsInGarage;
        car.LocalEulerAngles = new Vector3(0f, Menu.IsInGarage ? 0f : HeadingOnStrip, 0f);
    }
}
