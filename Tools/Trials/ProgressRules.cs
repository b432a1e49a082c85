/*
 * Holds a configuration against rules that the types alone can't enforce, and returns a readable
 * sentence for each breach instead of throwing. The static entry point builds an instance, runs
 * the checks in turn and gathers their results into one finished collection. The checks only read
 * the configuration, so none depends on another having run before it. Effects of crew and sponsors
 * can't be judged by their fields, so they are run once on empty variables.
 */
using Lattix.Util.VKS;
using PDLX.Crates;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.Missions;

namespace Tools.Trials;

/// <summary>Checks missions, crates, projects, crew and sponsors.</summary>
internal sealed class ProgressRules(AppConfiguration configuration)
{
    private readonly MissionDatabase missions = configuration.Missions;

    public static IEnumerable<string> FindMistakes(AppConfiguration configuration)
    {
        var rules = new ProgressRules(configuration);
        return
        [
            .. rules.CheckMissions(),
            .. rules.CheckDealing(),
            .. rules.CheckCrates(),
            .. rules.CheckProjects(),
            .. rules.CheckHelpers(),
        ];
    }

    private IEnumerable<string> CheckMissions()
    {
        // Without any tips the list is empty, so each tip that a mission names is reported.
        var tips = configuration.Tips?.PermanentTips.Select(static tip => tip.ID).ToArray() ?? [];
        foreach (var mission in missions.GetItems<Mission>())
        {
            if (mission.Text.Length == 0 || mission.RequiredProgress < 1 || mission.TriggerDefinition is null || mission.Rewards.Count == 0)
                yield return $"Missions '{mission}': It needs a text, something to do and a reward.";
            // An empty ID means that the mission has no tip, so it is skipped. A mission can be
            // reported twice here, once for each of its two tips.
            foreach (var tip in new[] { mission.TipId, mission.RewardTipId }.Where(tip => tip.Length > 0 && !tips.Contains(tip)))
                yield return $"Missions '{mission}': There is no permanent tip '{tip}'.";
        }
    }

    private IEnumerable<string> CheckDealing()
    {
        // Compared as sets, so a milestone missing from the career and a career entry that is no
        // milestone both fail, while order plays no part.
        var chain = missions.GetItems<Mission>().Where(static mission => mission.MissionType.IsCareerMilestone());
        if (!chain.ToHashSet().SetEquals(missions.CareerMilestones))
            yield return "Configuration: The career must consist of all its milestones, and of nothing else.";
        // Equal numbers fail too: with 3 slots, 3 easy or hard missions are reported and 4 pass.
        if (
            missions.GetItems<Mission>().Count(static mission => mission.MissionType is MissionType.Easy or MissionType.Hard)
            <= missions.MaxDailyMissionSlots
        )
            yield return "Missions: There are no more daily missions than slots for them.";
        // Once the order is known to be ascending, the first and last hours bound the rest, so
        // only these two are compared with 0 and 23. For example, 6, 14, 22 passes, 22, 6 fails by
        // its order, and 6, 24 fails by its end.
        if (
            missions.RefillHours is []
            || !missions.RefillHours.Order().SequenceEqual(missions.RefillHours)
            || missions.RefillHours is [< 0, ..] or [.., > 23]
        )
            yield return "Configuration: Missions must come at hours of the day, in their order.";
    }

    private IEnumerable<string> CheckCrates()
    {
        // The negated pattern also matches when there is no crate loop at all.
        if (configuration.CrateLoop is not { LoopToken: not null, LoopingCrates.Length: > 0 })
            yield return "Configuration: Crates need a token, and an order that never ends.";
        var crates = configuration.Inventory.GetItems<Crate>();
        foreach (var crate in crates)
        {
            if (
                crate.UnlockDurationSeconds < 1
                || crate.EarlyUnlockCost.Amount < 1
                || crate.ConsolationRewards.Count == 0
                || crate.Thumbnail is null
            )
                yield return $"Crates '{crate}': It needs time, a price, a picture, and something for a player who has everything.";
            // The count is tested separately because TrueForAll is true for an empty list, which
            // would let a slot without options pass.
            if (
                !crate.SlotConfigurations.TrueForAll(static slot =>
                    slot.RarityOptions.Count > 0 && slot.RarityOptions.TrueForAll(IsPossible)
                )
            )
                yield return $"Crates '{crate}': One of its draws can give nothing.";
            // Compares each crate with those of higher rarity and stops at the first cheaper one,
            // so a crate yields one such message at most. If a crate costs 50 and a rarer one 40,
            // the rarer one is named; equal prices pass.
            if (
                Array.Find(crates, other => other.Rarity > crate.Rarity && other.EarlyUnlockCost.Amount < crate.EarlyUnlockCost.Amount) is
                { } better
            )
                yield return $"Crates '{better}': It counts as better than '{crate}', but opens for less.";
        }
    }

    /// <summary>
    /// As the minimum is above 0 and not above the maximum, the maximum is at least 1 as well. A
    /// range of 2 to 2 passes, 3 to 2 fails.
    /// </summary>
    private static bool IsPossible(CrateRarityOption option) =>
        option is { Rarities.Length: > 0, Weight: > 0f, MinParts: > 0 } && option.MinParts <= option.MaxParts;

    private IEnumerable<string> CheckProjects()
    {
        var projects = configuration.Inventory.GetItems<ProjectPart>();
        foreach (var project in projects)
        {
            // The link must lead back: the body that a project unlocks has to name this same
            // project. A project without a body fails as well, since null is not the project.
            if (project.QuantityNeeded < 1 || project.ExchangeRate.Count != 1 || project.UnlockedVehicleBody?.ProjectPart != project)
                yield return $"ProjectParts '{project}': It needs a number, a car that knows of it, and one thing that it can be exchanged for.";
        }

        foreach (
            var token in configuration
                .Inventory.GetItems<ProjectPartRarity>()
                .Where(token => token != configuration.GenericProjectPartToken)
        )
        {
            // One project of this rarity is enough, if it is in the random pool at level 1 or
            // lower. The generic token is left out above, so it needs no project of its own
            // rarity.
            if (
                !Array.Exists(
                    projects,
                    project => project is { RandomPoolAvailable: true, RandomPoolLevel: <= 1 } && project.Rarity == token
                )
            )
                yield return $"Tokens '{token}': A new player would get nothing for it.";
        }
    }

    /// <summary>A mistake in one of their programs would reach every formula of the game.</summary>
    private IEnumerable<string> CheckHelpers()
    {
        foreach (var member in configuration.Inventory.GetItems<CrewMember>())
        {
            if (member.Icon is null)
                yield return $"CrewMembers '{member}': Nobody would recognise him.";
            // The method is handed over without being called, so that whatever it throws is caught
            // in FindMistake and reported under this member's name.
            if (FindMistake(member.ApplyEffects) is { } mistake)
                yield return $"CrewMembers '{member}': {mistake}";
        }

        foreach (var sponsor in configuration.Expirables.GetItems<Sponsorship>())
        {
            if (sponsor.Rarity is null || sponsor.Duration <= 0f)
                yield return $"Sponsorships '{sponsor}': It needs a rarity and some time.";
            if (FindMistake(sponsor.ApplyEffects) is { } mistake)
                yield return $"Sponsorships '{sponsor}': {mistake}";
        }

        foreach (var token in configuration.Inventory.GetItems<SponsorshipTagged>())
        {
            // One shared tag with one sponsor is enough; a token without tags matches none and is
            // reported.
            if (!configuration.Expirables.GetItems<Sponsorship>().Any(sponsor => sponsor.Tags.Intersect(token.Tags).Any()))
                yield return $"Tokens '{token}': No sponsor has one of its tags.";
        }
    }

    private static string? FindMistake(Action<EvaluatorVariables> applyEffects)
    {
        // Any exception becomes the text of a mistake, so one broken effect doesn't keep the
        // remaining ones from being checked.
        try
        {
            var context = new EvaluatorVariables();
            applyEffects(context);
            // Stays inside the try, because values left by the effects may only fail once they are
            // processed further. There is no vehicle here, so effects are tried without one.
            VehiclePartStatsCalculator.ApplyStatPostProcessing(context, vehicle: null);
            return context.Any() || context.GetAllContextValues() is not null ? null : "It does nothing for the player.";
        }
        catch (Exception failure)
        {
            return failure.Message;
        }
    }
}
