/*
 * Builds the scene object of a toast with a picture, a title, a progress bar and a count. Build
 * lays out the parts first and then hands them to a ProgressBarToast component, which therefore
 * needs no lookup of its own. Sample shows such a toast through ToastService with fixed example
 * values.
 */
using Engine.UI.Graphics;
using PDLX.FlyingCoins;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Icons;
using PDLX.Screens;
using PDLX.Services;

namespace PDLX.Menu.Toasts;

internal static class ProgressBarToastTemplate
{
    public const string Address = "Toasts/Progress";

    public static SceneObject Build()
    {
        var toast = SceneObject.CreateUi("Progress toast");
        toast.Rect.Place(new Vector2(0.5f, 0f), Vector2.Zero, new Vector2(500f, 60f));
        var parts = toast.AddProgressToast("");
        // The toast's own image takes no pointer hits, so it does not catch taps meant for what
        // lies behind it.
        toast.GetComponent<Image>()!.IsHitTarget = false;
        var complete = toast.Inside(Edge.Right, 18f, 18f, 9f, 9f).AddIcon("check", Palette.GoLine).SceneObject;
        // Hidden from the start; the component gets the object as ProgressComplete.
        complete.IsActive = false;
        toast.AddComponent(
            new ProgressBarToast
            {
                Text = parts.Title,
                ThumbnailImage = parts.Picture,
                ProgressBarFill = parts.Bar.Fill,
                ProgressText = parts.Count,
                ProgressComplete = complete,
                CoinTarget = parts.Picture.SceneObject.AddComponent<SingleFlyingCoinTargetComponent>(),
            }
        );
        return toast;
    }

    public static void Sample(ScreenStage stage) =>
        stage
            .Resolve<ToastService>()
            .ShowProgressBarToast(
                "Restoring Old Penny",
                new ScriptableFlyingCoinType(),
                startCount: 3,
                endCount: 5,
                totalNeeded: 10,
                static picture => picture.Sprite = GameIcons.Find("car")
            );
}
