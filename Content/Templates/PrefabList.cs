using Engine.UI.Graphics;
using PDLX.Gameplay.Hud.Templates;
using PDLX.Kit.Controls;
using PDLX.Menu;
using PDLX.Services;

namespace PDLX.Content.Templates;

/// <summary>What the game's code puts on the screen by itself, a line each.</summary>
public static class PrefabList
{
    public static void FillIn(PrefabLocator prefabs)
    {
        prefabs.GameUIPrefab = RaceHud.Build();
        prefabs.SimpleToastPrefab = BuildToast();
    }

    private static SceneObject BuildToast()
    {
        var toast = SceneObject.CreateUi("Toast");
        toast.Rect.Place(new Vector2(0.5f, 0f), Vector2.Zero, new Vector2(300f, 44f));
        toast.AddComponent(new SimpleToast { Text = toast.AddToast("") });

        // Players shift by touching any place, also this one.
        toast.GetComponent<Image>()!.IsHitTarget = false;
        return toast;
    }
}
