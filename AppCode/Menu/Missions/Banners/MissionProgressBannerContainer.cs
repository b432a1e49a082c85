/*
 * Turns the pending banners kept by MissionsController into animated banners in up to three slots.
 * After BeginProcessing, each progress or completion event calls StartQueue, which keeps a single
 * ProcessQueue routine running. That routine hands a waiting mission to a free slot, where
 * AnimateSlot slides it in, holds it, drops it from the pending list and slides it out. The
 * routines share shownMissions: an entry is set when its slot is taken and cleared when it is
 * freed, which keeps one mission from taking two slots.
 */
using System.Collections;
using Engine.Injection;
using Engine.UI;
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
    private const float DisplayDuration = 3f;
    private const float SlideSpeed = 3f;
    private const float SlideArrival = 0.02f;

    private readonly List<MissionProgressBanner> slots = [];

    /// <summary>The mission that each slot shows; null for a free slot.</summary>
    private readonly MissionInstance?[] shownMissions = new MissionInstance?[MaxVisibleBanners];
    private bool hasBegun;
    private Routine? queue;

    public required MissionProgressBanner BannerTemplate { get; init; }

    /// <summary>
    /// With nothing focused, the comparison with null yields false, so the page counts as
    /// uncovered.
    /// </summary>
    private bool IsCovered => FocusManager.CurrentFocus?.FocusPriority > FocusPriorities.StateMachine;

    /// <summary>
    /// A mission stays pending while its banner is on display, so those already in a slot are
    /// skipped. Null ends the queue's loop.
    /// </summary>
    private MissionsController.PendingBannerInfo? FirstWaiting =>
        Missions.GetPendingBanners().FirstOrDefault(info => !shownMissions.Contains(info.Mission));

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    [InjectedProperty]
    private MissionsController Missions { get; set; } = null!;

    [InjectedProperty]
    private FocusManager FocusManager { get; set; } = null!;

    public void BeginProcessing()
    {
        if (hasBegun)
        {
            Log.W("BeginProcessing called twice");
            return;
        }

        if (!this.IsAlive())
        {
            Log.E("Tried to begin processing on a destroyed MissionProgressBannerContainer");
            return;
        }

        // Must be set before StartQueue, which does nothing without it.
        hasBegun = true;
        Missions.MissionCompleted += OnMissionProgressChanged;
        Missions.MissionProgressUpdated += OnMissionProgressChanged;
        StartQueue();
    }

    /// <summary>Does nothing while the queue runs or the page is hidden.</summary>
    public void StartQueue()
    {
        if (hasBegun && IsActiveAndEnabled)
            queue ??= StartRoutine(ProcessQueue());
    }

    protected override void Start()
    {
        DI.ShowCopies(BannerTemplate, slots, MaxVisibleBanners);
        // Stacks the slots downwards by the template's height: three slots sit 0, 1 and 2 heights
        // below the template's place.
        for (var i = 0; i < slots.Count; i++)
            slots[i].SceneObject.Rect.AnchoredPosition -= new Vector2(0f, i * BannerTemplate.SceneObject.Rect.Size.Y);
        FreeAllSlots();
    }

    protected override void OnEnabled() => StartQueue();

    /// <summary>A banner that is cut off stays pending, and is shown again when the page comes back.</summary>
    protected override void OnDisabled()
    {
        StopAllRoutines();
        // A stopped routine left in this field would make the ??= in StartQueue skip every later
        // start.
        queue = null;
        FreeAllSlots();
    }

    protected override void OnDestroyed() => Unsubscribe();

    private void OnMissionProgressChanged(MissionInstance mission)
    {
        if (this.IsAlive())
        {
            StartQueue();
            return;
        }

        Log.E("OnMissionProgressChanged called on a destroyed MissionProgressBannerContainer");
        Unsubscribe();
    }

    private void Unsubscribe()
    {
        Missions.MissionCompleted -= OnMissionProgressChanged;
        Missions.MissionProgressUpdated -= OnMissionProgressChanged;
    }

    private IEnumerator ProcessQueue()
    {
        // Waiting first keeps the routine from ending before StartQueue has stored it, which would
        // leave a finished routine in the field.
        yield return null;
        while (FirstWaiting is not null)
        {
            // A covered page holds back new banners, while those already on display carry on. The
            // pending list may change during this wait, so it is read again afterwards.
            yield return new WaitUntil(() => !IsCovered && Array.IndexOf(shownMissions, null) >= 0);
            if (FirstWaiting is { } info)
                StartRoutine(AnimateSlot(Array.IndexOf(shownMissions, null), info));
            yield return new WaitSeconds(StaggerDelay);
        }

        queue = null;
    }

    private IEnumerator AnimateSlot(int slot, MissionsController.PendingBannerInfo info)
    {
        var banner = slots[slot];
        var instance = shownMissions[slot] = info.Mission;
        AnalyticsMissionsEvents.MissionBannerShown(instance.Mission.ID, instance.Mission.MissionType.ToString(), instance.IsCompleted);
        // A slot cut off by OnDisabled keeps the pivot it had reached, so each showing starts
        // again from 0.
        banner.Container.Pivot = banner.Container.Pivot with { X = 0f };
        banner.SceneObject.IsActive = true;
        banner.Initialize(instance, info.PreviousProgress, delay: 1f / SlideSpeed);
        // Read before the slide, so that progress made while the banner slides in counts as new in
        // Hold.
        var shownProgress = instance.Progress;
        yield return SlideTo(banner.Container, 1f);
        yield return Hold(banner, instance, shownProgress);

        // Removed before the slide out, so that an entry added for progress during the slide is
        // not removed with this one.
        Missions.RemovePendingBanner(instance);
        yield return SlideTo(banner.Container, 0f);
        banner.SceneObject.IsActive = false;
        shownMissions[slot] = null;

        // The mission may have advanced again while its banner was sliding out.
        StartQueue();
    }

    /// <summary>Keeps a filled banner on display for a while. Further progress fills it again and extends the stay.</summary>
    private IEnumerator Hold(MissionProgressBanner banner, MissionInstance mission, int shownProgress)
    {
        while (true)
        {
            yield return new WaitUntil(() => banner.FillAnimationComplete);
            var end = Clock.UnscaledTime + DisplayDuration;
            // If 2 is shown and progress reaches 3 after one second, the wait ends early, the
            // banner fills on from 2, and a fresh three seconds start once that fill completes.
            yield return new WaitUntil(() => Clock.UnscaledTime >= end || mission.Progress > shownProgress);
            if (mission.Progress <= shownProgress)
                yield break;

            banner.Initialize(mission, shownProgress, delay: 0f);
            shownProgress = mission.Progress;
        }
    }

    private IEnumerator SlideTo(RectTransform banner, float pivotX)
    {
        // Each frame covers a share of the remaining distance, so the pivot only nears its target
        // and needs a tolerance to stop. At 60 frames a second the share is 0.05, and a slide from
        // 0 to 1 takes about 77 frames.
        while (Math.Abs(banner.Pivot.X - pivotX) > SlideArrival)
        {
            banner.Pivot = banner.Pivot with { X = float.Lerp(banner.Pivot.X, pivotX, Math.Min(1f, Clock.UnscaledDeltaTime * SlideSpeed)) };
            yield return null;
        }

        banner.Pivot = banner.Pivot with { X = pivotX };
    }

    private void FreeAllSlots()
    {
        Array.Clear(shownMissions);
        foreach (var banner in slots)
            banner.SceneObject.IsActive = false;
    }
}
