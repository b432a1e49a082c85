using Engine.Injection;
using Engine.UI.Controls;
using Engine.UI.Layout;
using PDLX.Kit.Controls;
using PDLX.Menu.Dialogs;
using PDLX.Services;

namespace PDLX.Menu.Missions;

/// <summary>The page that holds the daily, seasonal and career missions in one scroll view.</summary>
public sealed class MissionsPanel : FocusedPanel
{
    private const float ToastSeconds = 3f;

    public required Popup Frame { get; init; }

    public required ScrollView Scroll { get; init; }

    public required MissionNavigation Navigation { get; init; }

    [InjectedProperty]
    private ToastService Toasts { get; set; } = null!;

    public void Open()
    {
        Frame.Open();
        Scroll.Content!.RebuildLayout();
        Scroll.StopMovement();
        Scroll.NormalizedPosition = Vector2.UnitY;
        Navigation.RefreshSelection();
    }

    /// <summary>The answer to a click on the season points, which cannot be spent.</summary>
    public void ComingSoonToast() => Toasts.ShowToast("Coming Soon", ToastSeconds);
}
