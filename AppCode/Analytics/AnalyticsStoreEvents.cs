/*
 * Reports shop visits and the course of the free crate: the prompt for an ad, the player's
 * response, the completed ad and the claim. The calls share no state, so the caller passes the
 * crate or variant each time.
 */
using Lattix.Analytics;

namespace PDLX.Analytics;

/// <summary>Analytics events for the shop and its free crate.</summary>
public static class AnalyticsStoreEvents
{
    public static void StoreOpened()
    {
        Log.D("store opened");
        BackendEvents.Send("Store Opened");
    }

    public static void FreeCrateAdPrompt(string? variant)
    {
        Log.D($"free crate ad prompt: {variant}");
        BackendEvents.Send("Free Crate Ad Prompt", new() { ["variant"] = variant ?? "" });
    }

    /// <param name="response">"yes", "no" or "cancel".</param>
    public static void FreeCrateAdResponse(string? variant, string response)
    {
        // The response is sent unchecked, so callers must keep to the listed words.
        Log.D($"free crate ad response: {variant} -> {response}");
        BackendEvents.Send("Free Crate Ad Response", new() { ["variant"] = variant ?? "", ["response"] = response });
    }

    /// <summary>
    /// Holds the crate before and after the ad, so this event alone shows what the upgrade brought.
    /// </summary>
    public static void FreeCrateAdCompleted(string? originalVariant, string? upgradedCrate)
    {
        Log.D($"free crate ad completed: {originalVariant} -> {upgradedCrate}");
        BackendEvents.Send(
            "Free Crate Ad Completed",
            new() { ["originalVariant"] = originalVariant ?? "", ["upgradedCrate"] = upgradedCrate ?? "" }
        );
    }

    public static void FreeCrateClaimed(string? crate, bool upgraded)
    {
        Log.D($"free crate claimed: {crate} (upgraded: {upgraded})");
        BackendEvents.Send("Free Crate Claimed", new() { ["crate"] = crate ?? "", ["upgraded"] = upgraded });
    }
}
