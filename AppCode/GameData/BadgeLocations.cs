/*
 * Holds the badge locations of the menus, any of which may be unassigned, and joins some of them
 * into aggregates for the garage. Each joined aggregate is built on first read and then kept, so a
 * location assigned afterwards does not reach it. Reading GarageNews also builds PartNews and
 * CarNews, which fixes their members too.
 */
using Lattix.Badges;

namespace PDLX.GameData;

/// <summary>The places in the menus that show a badge for something new.</summary>
public sealed class BadgeLocations
{
    /// <summary>All missions together.</summary>
    public AggregateBadgeLocation? MissionComplete { get; set; }

    public BadgeLocation? DailyMissionComplete { get; set; }

    public BadgeLocation? SeasonMissionComplete { get; set; }

    public BadgeLocation? CareerMissionComplete { get; set; }

    public BadgeLocation? UpgradeableParts { get; set; }

    public BadgeLocation? NewCrew { get; set; }

    public BadgeLocation? NewCarRestorationProjects { get; set; }

    public BadgeLocation? CarsRestored { get; set; }

    public BadgeLocation? NewParts { get; set; }

    public BadgeLocation? ClaimableFreeItem { get; set; }

    public BadgeLocation? ClaimableTeamClashReward { get; set; }

    public BadgeLocation? ClaimableTournamentReward { get; set; }

    public BadgeLocation? ClaimableWeeklyTeamChallengeReward { get; set; }

    public BadgeLocation? UnviewedTeamClash { get; set; }

    public BadgeLocation? NewPartInfo { get; set; }

    public BadgeLocation? UnreadInboxMessages { get; set; }

    /// <summary>New and upgradable parts together.</summary>
    public AggregateBadgeLocation PartNews => field ??= Join(NewParts, UpgradeableParts);

    /// <summary>Begun and finished restorations together.</summary>
    public AggregateBadgeLocation CarNews => field ??= Join(NewCarRestorationProjects, CarsRestored);

    /// <summary>Everything that is new on the garage page.</summary>
    public AggregateBadgeLocation GarageNews => field ??= Join([.. PartNews.Locations, .. CarNews.Locations, NewCrew]);

    /// <summary>
    /// OfType skips nulls, so unassigned members drop out: with only NewParts set, PartNews holds
    /// one location, and with neither set it is an empty aggregate, not null.
    /// </summary>
    private static AggregateBadgeLocation Join(params BadgeLocation?[] members) =>
        new() { Locations = [.. members.OfType<BadgeLocation>()] };
}
