using Engine.Rendering.Cameras;
using PDLX.Menu.Garage.Stage;
using PDLX.Menu.Navigation;

namespace PDLX.Content.Scenes.Menu;

/// <summary>Moves the player's car and the view between the strip and the workshop as the menu's page changes.</summary>
internal sealed class MenuStage : Component
{
    /// <summary>The car shows its front and one side to the camera, which looks down the strip.</summary>
    private const float HeadingOnStrip = 143f;

    private static readonly Vector3 CarOnStrip = new(-0.67f, 0f, 17.55f);

    private bool? isShownInGarage;

    public required MenuWorld Menu { get; init; }

    public required GarageStage Workshop { get; init; }

    /// <summary>Outranks the workshop's camera while it is active.</summary>
    public required VirtualCamera StripCamera { get; init; }

    protected override void LateUpdate()
    {
        if (isShownInGarage == Menu.IsInGarage)
            return;

        isShownInGarage = Menu.IsInGarage;
        StripCamera.SceneObject.IsActive = !Menu.IsInGarage;
        Workshop.Sign.IsActive = Menu.IsInGarage;
        var car = Workshop.Displayer.Transform;
        car.LocalPosition = Menu.IsInGarage ? Vector3.Zero : CarOnStrip;
        car.LocalEulerAngles = new Vector3(0f, Menu.IsInGarage ? 0f : HeadingOnStrip, 0f);
    }
}
