/*
 * Closes a popup when Escape is pressed; AddTo returns the popup it was given, so it can wrap the
 * call that makes one.
 */
using Engine.Input;
using PDLX.Kit.Controls;

namespace PDLX.Content.Scenes.Development.Gallery;

/// <summary>Closes the popup on its object.</summary>
internal sealed class EscapeKey : Component
{
    public static T AddTo<T>(T popup)
        where T : Popup
    {
        popup.SceneObject.AddComponent<EscapeKey>();
        return popup;
    }

    protected override void Update()
    {
        if (World.Devices.WasPressed(Key.Escape))
            GetComponent<Popup>()!.Close();
    }
}
