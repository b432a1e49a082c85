using Engine.Rendering.Cameras;
using PDLX.Menu.Navigation;

namespace PDLX.Content.Scenes.Menu;

/// <summary>Moves the player's car and the view between the strip and the workshop as the menu's page changes.</summary>
internal sealed class MenuStage : Component
{
    /// <summary>The car faces the camera, which looks down the strip.</summary>
    private static readonly Vector3 CarOnStrip = new(0f, 0f, 17f);

    private bool? isShownInGarage;

    public required MenuWorld Menu { get; init; }

    public required Transform Car { get; init; }

    /// <summary>Outranks the workshop's camera while it is active.</summary>
    public required VirtualCamera StripCamera { get; init; }

    protected override void LateUpdate()
    {
        if (isShownInGarage == Menu.IsInGarage)
            return;

        isShownInGarage = Menu.IsInGarage;
        StripCamera.SceneObject.IsActive = !Menu.IsInGarage;
        Car.LocalPosition = Menu.IsInGarage ? Garage.CarPlace : CarOnStrip;
        Car.LocalEulerAngles = new Vector3(0f, Menu.IsInGarage ? 0f : 180f, 0f);
    }
}
