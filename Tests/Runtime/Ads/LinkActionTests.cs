/*
 * Presses twice on a canvas text that holds one link and counts the actions raised by the
 * advertising events. The first press hits the centre of the link; the second misses it and counts
 * only if the performer may use the nearest link.
 */
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.Ads;
using Tests.Engine.UI;

namespace Tests.Runtime.Ads;

public sealed class LinkActionTests : IDisposable
{
    private readonly CanvasFixture ui = new();

    public void Dispose() => ui.Dispose();

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 2)]
    public void Links_in_a_text_are_pressed(bool takesNearest, int expected)
    {
        var events = AdvertisingEventsTests.CreateEvents();
        var heard = new List<string>();
        events.AppAction += (_, e) => heard.Add(e.ActionInfo);
        var services = new Container();
        services.AddInstance(events);
        var text = ui.Add("News", 0f, 0f, 400f, 100f);
        text.AddComponent(new Label { Text = "<link=\"Show:shop\">SHOP</link>" });
        var links = new LinkActionPerformer { UseNearestLink = takesNearest };
        services.Inject(links);
        text.AddComponent(links);
        ui.Test.AdvanceFrames(1);

        // Link areas are relative to the text's top-left corner, with y pointing up.
        var topLeft = new Vector2(440f, 410f);
        ui.Player.PressAt(topLeft + text.GetComponent<Label>()!.Layout.Links[0].Area.Center);
        // Still inside the 400 by 100 text, 10 units from its right and bottom edges.
        ui.Player.PressAt(topLeft + new Vector2(390f, -90f));
        Assert.Equal(Enumerable.Repeat("shop", expected), heard);
    }
}
