/*
 * Builds a debug view for trying out crew changes in a session, resetting slot cooldowns and
 * changing which members are owned. Begin Session opens the session, the member buttons toggle
 * pending choices, and MakeChanges submits them. A refusal leaves its message in the error field,
 * which a text callback displays. Build takes one snapshot of the owned crew and uses it for the
 * list, the session buttons and the choice between Add and Remove.
 */
using Engine.Injection;
using Lattix.DesignConsole.Controls;
using Lattix.Saving;
using Lattix.Util.Time;
using PDLX.GameData;
using PDLX.Menu.Garage.Crew;

namespace PDLX.DesignConsole.Cars;

/// <summary>Drives a crew editing session, resets the slots' cooldowns, and gives or takes crew members.</summary>
public sealed class DesignConsoleCrewScreen() : SaveGameCheatScreen("Crew")
{
    private const int CooldownUnits = 3;

    private string? error;

    [InjectedProperty]
    private CrewManagementController Session { get; set; } = null!;

    [InjectedProperty]
    private CrewModel Crew { get; set; } = null!;

    [InjectedProperty]
    private InventoryManager Inventory { get; set; } = null!;

    [InjectedProperty]
    private ITimeSource Time { get; set; } = null!;

    protected override void Build()
    {
        CrewMember[] owned = [.. Crew.OwnedCrew];
        // A rebuild wipes the last error, which is why MakeChanges rebuilds only on success.
        error = null;
        AddMembers("=== ACTIVE CREW ===", [.. Crew.ActiveCrew]);
        AddMembers("=== OWNED CREW ===", owned);

        AddSection("=== ACTIONS ===");
        AddAction("Begin Session (Reset Pending)", Session.BeginSession);
        // The toggles and the submit button depend on an active session, so they are tied to that
        // condition.
        AddGroup(
            () => Session.IsSessionActive,
            [.. owned.Select(CreateSessionButton), new DesignConsoleButtonControl("Make Changes", MakeChanges)]
        );
        AddText(() => error is null ? "" : $"<color=red>ERROR: {error}");
        AddAction("Reset All Cooldowns", () => Crew.ResetCooldown(Time.Now));
        AddSpace();
        // Slots are numbered from zero: a limit of 3 gives slots 0, 1 and 2.
        foreach (var slot in Enumerable.Range(0, Crew.ActiveCrewLimit))
            AddText(
                $"Slot {slot} cooldown:",
                () => TimeUtil.StringFromTimespan(Crew.TimeUntilSlotAdjustment(slot), CooldownUnits, showSmallestEmptyUnits: true)
            );

        AddSection("=== MANAGE OWNERSHIP ===");
        foreach (var member in Configuration.Inventory.GetItems<CrewMember>())
        {
            if (owned.Contains(member))
                AddAction($"Remove: {member.ID}", () => Remove(member));
            else
                AddAction($"Add: {member.ID}", () => Inventory.AwardInGame(member.ID, 1));
        }
    }

    private void AddMembers(string heading, CrewMember[] members)
    {
        AddSection(heading);
        if (members.Length == 0)
            AddText("(none)");
        foreach (var member in members)
            AddText($"- {member.ID}");
    }

    /// <summary>
    /// The caption is a callback on the pending state, not the saved crew, so it can follow toggles
    /// that have not been submitted.
    /// </summary>
    private DesignConsoleButtonControl CreateSessionButton(CrewMember member) =>
        new(() => $"{(Session.GetPendingIsActive(member) ? "Disable" : "Enable")} {member.ID}", _ => Session.ToggleCrew(member));

    /// <summary>
    /// The out argument writes straight into the field that the error text reads.
    /// </summary>
    private void MakeChanges()
    {
        if (Session.MakeChanges(out error))
            Rebuild();
    }

    /// <summary>
    /// Spending takes one away and the reset then forces the count to zero, so a member held
    /// several times is also gone completely.
    /// </summary>
    private void Remove(CrewMember member)
    {
        Inventory.Spend(member.ID, 1);
        Inventory.ResetToValue(member.ID, 0);
    }
}
