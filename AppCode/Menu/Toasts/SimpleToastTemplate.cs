using Engine.UI.Graphics;
using PDLX.Kit.Controls;
using PDLX.Screens;
using PDLX.Services;

namespace PDLX.Menu.Toasts;

internal static class SimpleToastTemplate
{
    public const string Address = "Toasts/Simple";

    public static SceneObject Build()
    {
        var toast = SceneObject.CreateUi("Toast");
        toast.Rect.Place(new Vector2(0.5f, 0f), Vector2.Zero, new Vector2(300f, 44f));
        toast.AddComponent(new SimpleToast { Text = toast.AddToast("") });

        // A tap anywhere shifts gear during a race, so the toast lets the pointer through.
        toast.GetComponent<Image>()!.IsHitTarget = false;
        return toast;
    }

    public static void Sample(ScreenStage stage) => stage.Resolve<ToastService>().ShowToast("Your car is fully repaired", duration: 30f);
}
