/*
 * Checks how analytics calls travel from the static manager to the services, and how event
 * parameters are turned into plain values. Calls made before a service is assigned are held and
 * then replayed in order, ahead of later ones. The manager is shared static state, so the state
 * check at the start needs a fresh test world.
 */
using Engine.Assets;
using Engine.Json;
using Lattix.Analytics;
using Lattix.GameData;
using Lattix.Saving;

namespace Tests.Runtime.Analytics;

public class AnalyticsManagerTests
{
    [Fact]
    public void What_happens_before_the_services_stand_reaches_them_in_its_order()
    {
        using var test = new TestWorld();
        var (first, second) = (new RecordingAnalytics(), new RecordingAnalytics());
        Assert.Equal(AnalyticsState.Uninitialized, AnalyticsManager.GetState());

        AnalyticsManager.LogEvent(new(AnalyticsTarget.Backend, "early"));
        AnalyticsManager.SetCurrentScreen("start");
        LattixAnalyticsEvents.SetCurrency(CurrencyType.ConstructionMaterials, 3);
        // Keeps hold of the object that collects the early calls, to use it after its replacement.
        var standBy = AnalyticsManager.AnalyticsInstance;
        Assert.Equal(AnalyticsState.Running, AnalyticsManager.GetState());

        AnalyticsManager.AnalyticsInstance = new CompoundAnalytics([first, second]);
        standBy.SetVariable("late", "1");
        // A second assignment does not redirect anything: "last=1" still reaches the first two
        // recorders.
        AnalyticsManager.AnalyticsInstance = new RecordingAnalytics();
        AnalyticsManager.SetVariable("last", "1");

        Assert.Equal(["early", "screen start", "constructionmat_currency=3", "late=1", "last=1"], first.Lines);
        Assert.Equal(first.Lines, second.Lines);
        Assert.Equal(AnalyticsState.Stopped, AnalyticsManager.GetState());
    }

    [Fact]
    public void Items_are_formatted_in_a_copy()
    {
        using var test = new TestWorld();
        var item = DataAsset.Create<InventoryItem>("hood");
        var plain = new EventParameters(AnalyticsTarget.All, "plain") { ["count"] = 1 };
        var rich = new EventParameters(AnalyticsTarget.All, "rich") { ["item"] = item, ["none"] = null };

        // Without an item among the values there is nothing to convert, so the very same map comes
        // back.
        Assert.Same(plain.Parameters, plain.GetFormattedParameters(static found => found.ID, nullAsString: true));
        Assert.Equal(
            new JsonMap { ["item"] = "hood", ["none"] = "null" },
            rich.GetFormattedParameters(static found => found.ID, nullAsString: true)
        );
        Assert.Same(item, rich["item"]);
    }
}
