/*
 * Checks how advertising action strings are split into a type and an info part, and who then
 * carries them out: a handler of the game or the built-in behaviour. `CreateEvents` supplies the
 * object under test with a purchase service whose factory throws, so nothing here may open a
 * store.
 */
using Engine.Assets;
using Lattix.Ads;
using Lattix.GameData;
using Lattix.Purchases;
using Lattix.Util.Ratings;
using Lattix.Util.Time;

namespace Tests.Runtime.Ads;

public sealed class AdvertisingEventsTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly AdvertisingEvents events = CreateEvents();

    public void Dispose() => test.Dispose();

    /// <summary>Without a store.</summary>
    internal static AdvertisingEvents CreateEvents() =>
        new(
            new RatingsPromptManager(new FakeTimeSource(), DataAsset.Create<LattixConfiguration>(), new DefaultRatingsPromptDelegate()),
            new IAPService(static () => throw new NotSupportedException(), new DefaultEnginePurchasingInitializerImpl())
        );

    [Theory]
    [InlineData("OpenURL:https://a.example:80/x", "OpenURL", "https://a.example:80/x")]
    [InlineData("Rate", "Rate", "")]
    [InlineData("Purchase:;|ios=a;|android=b", "Purchase", "b")]
    [InlineData("OpenStore:;#android=b;#ios=a", "OpenStore", "b")]
    [InlineData("Purchase:;|ios=a", "Purchase", ";|ios=a")]
    [InlineData("Say:;", "Say", ";")]
    [InlineData(null, null, null)]
    public void Reading(string? action, string? expectedType, string? expectedInfo)
    {
        AdvertisingEvents.ParseAdvertisingAction(action, out var type, out var info);

        Assert.Equal((expectedType, expectedInfo), (type, info));
    }

    [Fact]
    public void The_game_may_see_to_it_itself()
    {
        Assert.True(events.ActivateAdvertisingAction(this, "OpenURL:https://a.example"));
        // A handler that sets `Handled` replaces the built-in opening, so the second address never
        // reaches the device.
        events.OpenURLAction += (_, e) => e.Handled = true;
        Assert.True(events.ActivateAdvertisingAction(this, "OpenURL:https://b.example"));
        Assert.Equal(["https://a.example"], test.Device.OpenedUrls);

        Assert.False(events.ActivateAdvertisingAction(this, "Dance:fast"));
        events.AppAction += (_, e) => e.Handled = e is { ActionType: "Dance", ActionInfo: "fast" } && e.SourceObject == this;
        Assert.True(events.ActivateAdvertisingAction(this, "Dance:fast"));
        Assert.False(events.ActivateAdvertisingAction(this, ""));
        Assert.True(events.ActivateAdvertisingAction(this, "StartSupportRequest"));
    }

    [Fact]
    public void A_call_for_a_rating_is_always_heard()
    {
        Assert.True(events.ActivateAdvertisingAction(this, "Rate"));

        // The call returns before the question is on screen, so the press is repeated until it
        // succeeds.
        test.AdvanceUntil(() => test.World.Gui.Press("Later"), "the question");
    }
}
