using System.Collections;
using Engine.Injection;
using Lattix.DependencyInjection;
using PDLX.Analytics;
using PDLX.Menu.Widgets;
using PDLX.Missions;

namespace PDLX.Menu.Missions.Banners;

/// <summary>Shows the missions' pending progress in a few reused banners, whenever no dialog or panel is open.</summary>
public sealed class MissionProgressBannerContainer : Component, IInjectOnLoad
{
    private const int MaxVisibleBanners = 3;
    private const float StaggerDelay = 0.15f;

    private readonly List<MissionProgressBanner> slots = [];

    /// <summary>The mission that each slot shows; null for a free slot.</summary>
    private readonly MissionInstance?[] shownMissions = new MissionInstance?[MaxVisibleBanners];
    private bool hasBegun;
    private double nextStartTime;

    public required MissionProgressBanner BannerTemplate { get; init; }

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    [InjectedProperty]
    private MissionsController Missions { get; set; } = null!;

    [InjectedProperty]
    private FocusManager FocusManager { get; set; } = null!;

    public void BeginProcessing()
    {
        if (!this.IsAlive())
            Log.E("Tried to begin processing on a destroyed MissionProgressBannerContainer");
        else if (hasBegun)
            Log.W("BeginProcessing called twice");
        hasBegun = true;
    }

    protected override void Start()
    {
        DI.ShowCopies(BannerTemplate, slots, MaxVisibleBanners);
        for (var i = 0; i < slots.Count; i++)
            slots[i].SceneObject.Rect.AnchoredPosition -= new Vector2(0f, i * BannerTemplate.SceneObject.Rect.Size.Y);
        FreeAllSlots();
    }

    protected override void Update()
    {
        if (!hasBegun || Clock.Time < nextStartTime || FocusManager.CurrentFocus?.FocusPriority > FocusPriorities.StateMachine)
            return;

        var slot = Array.IndexOf(shownMissions, null);
        if (slot < 0 || FirstWaiting() is not { } info)
            return;

        nextStartTime = Clock.Time + StaggerDelay;
        StartRoutine(AnimateSlot(slot, info));
    }

    /// <summary>A banner that is cut off stays pending, and is shown again when the page comes back.</summary>
    protected override void OnDisabled() => FreeAllSlots();

    private MissionsController.PendingBannerInfo? FirstWaiting()
    {
        var pending = Missions.GetPendingBanners();
        for (var i = 0; i < pending.Count; i++)
        {
            if (Array.IndexOf(shownMissions, pending[i].Mission) < 0)
                return pending[i];
        }

        return null;
    }

    private IEnumerator AnimateSlot(int slot, MissionsController.PendingBannerInfo info)
    {
        var instance = shownMissions[slot] = info.Mission;
        AnalyticsMissionsEvents.MissionBannerShown(instance.Mission.ID, instance.Mission.MissionType.ToString(), instance.IsCompleted);
        yield return slots[slot].Present(instance, info.PreviousProgress);
        Missions.RemovePendingBanner(instance);
        yield return slots[slot].SlideOut();
        shownMissions[slot] = null;
    }

    private void FreeAllSlots()
    {
        Array.Clear(shownMissions);
        foreach (var banner in slots)
            banner.SceneObject.IsActive = false;
    }
}
