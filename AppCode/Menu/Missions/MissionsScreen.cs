/*
 * Runs one section of the missions panel; subclasses supply its missions, empty text, update event
 * and type filter. Enabling starts a visit: it subscribes, draws the board and reports the
 * opening. Until the section is disabled, update events redraw the bars and claims of its own
 * family are counted, and the closing report then carries that count.
 */
using Engine.Injection;
using Lattix.DependencyInjection;
using PDLX.Analytics;
using PDLX.GameData;
using PDLX.Menu.Widgets;
using PDLX.Missions;

namespace PDLX.Menu.Missions;

/// <summary>A section of the missions panel: the bars of one family of missions, and the analytics of a visit to it.</summary>
public abstract class MissionsScreen : Component, IInjectOnLoad
{
    private readonly List<MissionBar> bars = [];
    private int claimsThisVisit;

    public required MissionBar MissionCardTemplate { get; init; }

    /// <summary>The section's name in analytics.</summary>
    protected abstract string Tab { get; }

    /// <summary>One bar for each; null for an empty bar.</summary>
    protected abstract IReadOnlyList<MissionInstance?> Missions { get; }

    protected abstract string EmptyText { get; }

    protected MissionDatabase Texts => AppConfig.Missions;

    [InjectedProperty]
    protected MissionsController Controller { get; private set; } = null!;

    private int ClaimableCount => Missions.Count(static mission => mission is { IsClaimable: true });

    [InjectedProperty]
    private AppConfiguration AppConfig { get; set; } = null!;

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    public virtual void RefreshScreen() => RefreshMissionBoard();

    public void RefreshMissionBoard()
    {
        // Read once, since the property may build a new list on each call, and the copies and the
        // bars must agree on its length.
        var missions = Missions;
        DI.ShowCopies(MissionCardTemplate, bars, missions.Count);
        // The sort is stable, so missions of equal rank keep their given order: an empty slot, an
        // active and a claimable mission are shown as claimable, active, empty. Zip stops at the
        // shorter list.
        foreach (var (bar, mission) in bars.Zip(missions.OrderBy(DisplayOrder)))
            bar.Initialize(mission, EmptyText);
    }

    protected abstract bool Shows(MissionType type);

    /// <summary>Subscribes <see cref="RefreshScreen"/> to the family's update event, which follows every change of a mission.</summary>
    protected abstract void Subscribe();

    protected abstract void Unsubscribe();

    protected override void OnEnabled()
    {
        // Reset on each enabling, so that the closing report covers a single visit.
        claimsThisVisit = 0;
        Subscribe();
        Controller.MissionRewardClaimed += OnMissionRewardClaimed;
        RefreshScreen();
        AnalyticsMissionsEvents.MissionsScreenOpened(
            Tab,
            ClaimableCount,
            Missions.Count(static mission => mission is { IsCompleted: false })
        );
    }

    protected override void OnDisabled()
    {
        Unsubscribe();
        Controller.MissionRewardClaimed -= OnMissionRewardClaimed;
        // Counted anew here, so it tells how many rewards were left unclaimed.
        AnalyticsMissionsEvents.MissionsScreenClosed(Tab, claimsThisVisit, ClaimableCount);
    }

    /// <summary>
    /// The first matching arm wins, so the third is left with completed missions that have nothing
    /// to claim, such as those already claimed.
    /// </summary>
    private static int DisplayOrder(MissionInstance? mission) =>
        mission switch
        {
            { IsClaimable: true } => 0,
            { IsCompleted: false } => 1,
            not null => 2,
            null => 3,
        };

    private void OnMissionRewardClaimed(MissionInstance instance)
    {
        // The event is shared by the mission families, so claims in the other sections have to be
        // filtered out.
        if (Shows(instance.Mission.MissionType))
            claimsThisVisit++;
    }
}
