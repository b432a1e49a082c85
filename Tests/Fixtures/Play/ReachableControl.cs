using Engine.UI.Controls;

namespace Tests.Play;

/// <summary>A control that a player could press now: it is shown, switched on and not covered.</summary>
/// <param name="Place">Its middle in window pixels, y up.</param>
public readonly record struct ReachableControl(Selectable Control, Vector2 Place)
{
    public static ReachableControl[] FindAll(World world) =>
        [
            .. from control in world.Scenes.FindAll<Selectable>()
            where control is { IsActiveAndEnabled: true, CanInteract: true }
            let center = control.Rect.TransformPoint(new Vector3(control.Rect.Rect.Center, 0f))
            let place = new Vector2(center.X, center.Y)
            where world.Ui.Events.FindFirstHit(place)?.Object.GetComponentInParent<Selectable>() == control
            select new ReachableControl(control, place),
        ];
}
