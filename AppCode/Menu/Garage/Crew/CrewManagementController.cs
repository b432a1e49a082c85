using Lattix.MessageQueue;
using PDLX.GameData;

namespace PDLX.Menu.Garage.Crew;

/// <summary>The editing session of the crew page: a copy of the slots that the player rearranges, then confirms or discards.</summary>
public sealed class CrewManagementController(CrewModel model, MessageQueueManager messages)
{
    private List<CrewMember?> pending = [];

    public event Action? PendingChanged;

    public bool IsSessionActive { get; private set; }

    public int ActiveCrewLimit => model.ActiveCrewLimit;

    public IEnumerable<CrewMember> OwnedCrew => model.OwnedCrew;

    public IEnumerable<CrewMember> ActiveCrew => model.ActiveCrew;

    public TimeSpan CooldownDuration => model.CooldownTime;

    public IEnumerable<CrewMember> PendingActiveCrew => pending.OfType<CrewMember>();

    public int PendingCrewCount => PendingActiveCrew.Count();

    public bool HasPendingChanges => Enumerable.Range(0, pending.Count).Any(IsChanged);

    /// <summary>-1 when every slot is taken.</summary>
    public int FirstEmptySlotIndex => pending.IndexOf(null);

    /// <summary>-1 when every slot is on cooldown.</summary>
    public int LastUnlockedSlotIndex => Enumerable.Range(0, pending.Count).LastOrDefault(CanAdjustSlot, -1);

    public bool CanAdjustSlot(int index) => model.CanAdjustSlot(index);

    public TimeSpan TimeUntilSlotAdjustment(int index) => model.TimeUntilSlotAdjustment(index);

    public CrewMember? GetPendingSlot(int index) => pending.ElementAtOrDefault(index);

    public bool GetPendingIsActive(CrewMember crew) => pending.Contains(crew);

    public bool SlotWillGetCooldown(int index) => GetPendingSlot(index) is not null && IsChanged(index);

    public void BeginSession()
    {
        IsSessionActive = true;
        pending = [.. Enumerable.Range(0, Math.Max(0, ActiveCrewLimit)).Select(model.GetActiveCrewSlot)];
        PendingChanged?.Invoke();
    }

    /// <summary>A member who sits in another slot moves.</summary>
    public void SetPendingSlot(int index, CrewMember? crew)
    {
        if (index < 0 || index >= pending.Count)
            return;

        if (pending.IndexOf(crew) is var previous and >= 0)
            pending[previous] = null;
        pending[index] = crew;
        PendingChanged?.Invoke();
    }

    public void ClearPendingSlot(int index) => SetPendingSlot(index, null);

    /// <summary>Takes the member out, or seats them in the first empty slot.</summary>
    /// <returns>False when there is no empty slot.</returns>
    public bool ToggleCrew(CrewMember crew)
    {
        if (pending.IndexOf(crew) is var seat and >= 0)
            ClearPendingSlot(seat);
        else if (FirstEmptySlotIndex is var empty and >= 0)
            SetPendingSlot(empty, crew);
        else
            return false;
        return true;
    }

    /// <inheritdoc cref="CrewModel.TryFinalizeAdjustments"/>
    public bool MakeChanges([NotNullWhen(false)] out string? error)
    {
        IsSessionActive = false;
        if (!model.TryFinalizeAdjustments(pending, out error))
            return false;

        PendingChanged?.Invoke();
        return true;
    }

    /// <summary>Asks before pending changes are lost.</summary>
    /// <returns>False when the player keeps them.</returns>
    public async Task<bool> ConfirmDiscardAsync()
    {
        if (!HasPendingChanges)
            return true;
        if ((await messages.GameMessages.QueueMessageAsync("Discard changes?")).Result != DialogResult.Yes)
            return false;

        CancelChanges();
        return true;
    }

    public void CancelChanges()
    {
        IsSessionActive = false;
        pending.Clear();
        PendingChanged?.Invoke();
    }

    private bool IsChanged(int index) => pending[index]?.ID != model.GetActiveCrewSlot(index)?.ID;
}
