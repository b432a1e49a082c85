/*
 * Reads and writes the saved crew slots and their cooldown times, two lists that share the slot
 * index. Reads by index first call EnsureSlotCount with the current limit. New line-ups enter
 * through TryFinalizeAdjustments, which checks the whole proposal before it writes, and raises one
 * event before and one after the change. Formulas get the abilities of the seated crew from
 * ApplyActiveCrewEffects, and inventory events keep the badges for new crew in step with
 * ownership.
 */
using Lattix.Badges;
using Lattix.Saving;
using Lattix.Util.Time;
using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.SaveData;

namespace PDLX.Menu.Garage.Crew;

/// <summary>Owns the slots of the active crew. A slot that receives a member is locked for a cooldown.</summary>
public sealed class CrewModel
{
    private readonly CrewSaveData saved;
    private readonly InventoryManager inventory;
    private readonly AppConfiguration configuration;
    private readonly ITimeSource time;
    private readonly IBadgeService badges;
    private readonly EvaluatorVariablesFactory variables;

    public CrewModel(
        SaveData.GameData gameData,
        InventoryManager inventory,
        AppConfiguration configuration,
        ITimeSource time,
        IBadgeService badges,
        EvaluatorVariablesFactory variables
    )
    {
        saved = gameData.Crew;
        this.inventory = inventory;
        this.configuration = configuration;
        this.time = time;
        this.badges = badges;
        this.variables = variables;
        // Both events can share a handler because UpdateBadge looks up the present ownership and
        // ignores the amount.
        inventory.Spent += UpdateBadge;
        inventory.Earned += UpdateBadge;
    }

    public event Action? CrewWillChange;

    public event Action? CrewChanged;

    /// <summary>The number of slots. Crew and sponsorship effects can change it.</summary>
    public int ActiveCrewLimit => configuration.MaxCrew.GetValue<int>(variables.Create());

    public IEnumerable<CrewMember> OwnedCrew => configuration.Inventory.GetItems<CrewMember>().Where(member => inventory.OwnAny(member.ID));

    /// <summary>In slot order. It must not ask for the limit, whose formula applies the active crew.</summary>
    public IEnumerable<CrewMember> ActiveCrew => saved.ActiveCrew.OfType<CrewMember>();

    public TimeSpan CooldownTime => TimeSpan.FromHours(configuration.CrewAdjustmentCooldownHours);

    public void EnsureSlotCount() => saved.EnsureSlotCount(ActiveCrewLimit);

    public CrewMember? GetActiveCrewSlot(int slotIndex)
    {
        EnsureSlotCount();
        return saved.ActiveCrew.ElementAtOrDefault(slotIndex);
    }

    public bool CanAdjustSlot(int slotIndex) => TimeUntilSlotAdjustment(slotIndex) == TimeSpan.Zero;

    public TimeSpan TimeUntilSlotAdjustment(int slotIndex)
    {
        EnsureSlotCount();
        // An index without an entry gives DateTime.MinValue, the same value as an emptied slot, so
        // the difference is negative and the result zero. A lock until 15:00 read at 14:30 gives
        // 30 minutes.
        var remaining = saved.SlotCooldownTimes.ElementAtOrDefault(slotIndex) - time.Now;
        return remaining > TimeSpan.Zero ? remaining : TimeSpan.Zero;
    }

    /// <summary>Makes every slot's cooldown end at the given time.</summary>
    public void ResetCooldown(DateTime endTime)
    {
        EnsureSlotCount();
        for (var i = 0; i < saved.SlotCooldownTimes.Count; i++)
            saved.SlotCooldownTimes[i] = endTime;
    }

    /// <param name="newSlots">Null for an empty slot.</param>
    /// <param name="error">Why nothing was changed, for the player.</param>
    public bool TryFinalizeAdjustments(IReadOnlyList<CrewMember?> newSlots, [NotNullWhen(false)] out string? error)
    {
        var limit = ActiveCrewLimit;
        saved.EnsureSlotCount(limit);
        // Only slots within both the limit and the proposal are compared: a limit of 3 and a
        // one-entry list test slot 0 alone and leave the others as they are.
        var changed = Enumerable
            .Range(0, Math.Clamp(limit, 0, newSlots.Count))
            .Where(i => saved.ActiveCrew[i]?.ID != newSlots[i]?.ID)
            .ToList();
        error = FindError(newSlots, limit, changed);
        if (error is not null)
            return false;
        // An unchanged line-up succeeds without events or new cooldowns.
        if (changed.Count == 0)
            return true;

        CrewWillChange?.Invoke();
        var lockedUntil = time.Now.AddHours(Math.Max(0f, configuration.CrewAdjustmentCooldownHours));
        foreach (var slot in changed)
        {
            saved.ActiveCrew[slot] = newSlots[slot];
            // Moving a member from slot 0 to slot 1 changes both: slot 0 is free at once and slot
            // 1 is locked.
            saved.SlotCooldownTimes[slot] = newSlots[slot] is null ? DateTime.MinValue : lockedUntil;
        }

        CrewChanged?.Invoke();
        return true;
    }

    /// <summary>A faulty ability is logged and skipped, so that it does not break every formula of the game.</summary>
    public void ApplyActiveCrewEffects(EvaluatorVariables context)
    {
        foreach (var member in ActiveCrew)
        {
            try
            {
                member.ApplyEffects(context);
            }
            catch (Exception failure)
            {
                Log.E($"Error applying crew ability for {member}: {failure.Message}");
            }
        }
    }

    private string? FindError(IReadOnlyList<CrewMember?> newSlots, int limit, List<int> changed)
    {
        if (newSlots.Count(static member => member is not null) > limit)
            return $"You can only have {limit} active crew member(s).";
        if (newSlots.Take(limit).OfType<CrewMember>().Except(OwnedCrew).Any())
            return "Cannot activate crew you don't own.";
        // Only changed slots are tested, so a member may stay in a locked slot but cannot be taken
        // out of it.
        return changed.TrueForAll(CanAdjustSlot) ? null : "One or more crew slots are on cooldown.";
    }

    private void UpdateBadge(string id, int amount)
    {
        // Inventory items that are not crew members also raise these events and are passed over.
        if (configuration.Inventory.Get<CrewMember>(id) is not null)
            badges.SetChildVisible(configuration.BadgeLocations.NewCrew, id, inventory.OwnAny(id));
    }
}
