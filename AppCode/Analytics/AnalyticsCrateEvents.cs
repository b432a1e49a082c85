/*
 * Turns crate actions into backend events, with the crate's ID as the common key. The methods keep
 * no state, so each call stands for one action.
 */
using Engine.Json;
using Lattix.Analytics;
using PDLX.Crates;

namespace PDLX.Analytics;

/// <summary>Analytics events for slotting, unlocking and opening crates.</summary>
public static class AnalyticsCrateEvents
{
    public static void CrateSlotted(string crateID, string? source)
    {
        Log.D($"crate slotted: {crateID} (source: {source})");
        BackendEvents.Send("Crate Slotted", new() { ["crate"] = crateID, ["source"] = source });
    }

    public static void CrateOpened(Crate crate, IEnumerable<CrateSlotResult> results)
    {
        var parameters = new JsonMap { ["crate"] = crate.ID };
        // One parameter per result, numbered from 0: two results give slot0 and slot1, and an
        // empty sequence leaves only the crate.
        foreach (var (index, result) in results.Index())
            parameters[$"slot{index}"] = result.GetDebugString();
        BackendEvents.Send("Crate Opened", parameters);
    }

    public static void CrateUnlockStarted(string? crate)
    {
        Log.D($"crate unlock started: {crate}");
        // A null crate is sent as empty text, so the value is always a string.
        BackendEvents.Send("Crate Unlock Started", new() { ["crate"] = crate ?? "" });
    }

    public static void CrateEarlyUnlock(string? crate)
    {
        Log.D($"crate early unlock: {crate}");
        BackendEvents.Send("Crate Early Unlock", new() { ["crate"] = crate ?? "" });
    }
}
