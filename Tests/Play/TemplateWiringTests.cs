/*
 * Checks that copying a template page also redirects its button to the copied view. The test
 * builds a page with a view and a button, wires them in one of several ways, and has the injector
 * make a copy under the canvas with the registered services. Pressing the copy must then change
 * the copy's text and leave the template's alone. A second test checks that a view lacking the
 * injection marker is reported.
 */
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using PDLX.Kit;
using PDLX.Kit.Controls;
using Tests.Engine.UI;

namespace Tests.Play;

/// <summary>However a template's builder wires a button, the copy's button reaches the copy's view, or the mistake is named.</summary>
public sealed class TemplateWiringTests : IDisposable
{
    /// <summary>
    /// The ways differ in how the handler holds the view: as the delegate's target, captured in a
    /// closure, or passed as an argument to a static lambda that captures nothing. A new entry
    /// becomes a test case through its key.
    /// </summary>
    private static readonly Dictionary<string, Action<GameButton, View>> Ways = new()
    {
        ["a bound method"] = (button, view) => button.Clicked.Bind(view.Buy),
        ["an added method"] = (button, view) => button.Clicked.Add(view.Buy),
        ["a bound lambda"] = (button, view) => button.Clicked.Bind(() => view.Buy()),
        ["an added lambda"] = (button, view) => button.Clicked.Add(() => view.Buy()),
        ["a bound argument"] = (button, view) => button.Clicked.Bind(static (View target) => target.Buy(), view),
    };

    private readonly CanvasFixture ui = new();
    private readonly Container services = new();

    /// <summary>
    /// Registered before anything is instantiated, because the copied view takes its Shop from this
    /// container.
    /// </summary>
    public TemplateWiringTests() => services.AddInstance(new Shop());

    public static TheoryData<string> WayNames => [.. Ways.Keys];

    public void Dispose()
    {
        services.Dispose();
        ui.Dispose();
    }

    [Theory]
    [MemberData(nameof(WayNames))]
    public void A_copied_button_calls_the_copied_view(string way)
    {
        var page = SceneObject.CreateUi("Page");
        page.Rect.Stretch();
        // The page is never placed on the canvas itself, so the player can press only the button
        // of the copy made below.
        var view = page.AddComponent(new View { Answer = page.Inside(Edge.Top, 200f, 40f).AddText("Not yet", Lettering.Body) });
        Ways[way](page.Inside(Edge.Center, 200f, 60f).AddButton("Buy"), view);

        new InstantiationInjector(services).Instantiate(page, ui.Root);
        ui.Player.Press("Buy");

        Assert.True(ui.Player.Shows("Bought"));
        // A handler still tied to the template's view would have changed this text instead of the
        // copy's.
        Assert.Equal("Not yet", view.Answer.Text);
    }

    [Fact]
    public void A_view_that_would_get_no_services_is_named_at_once()
    {
        var page = SceneObject.CreateUi("Page");
        page.AddComponent<ForgetfulView>();

        new InstantiationInjector(services).Instantiate(page, ui.Root);

        ui.Test.ExpectError("ForgetfulView.Shop");
    }

    private sealed class Shop
    {
        public string Buy() => "Bought";
    }

    /// <summary>
    /// Shop stays null until the injector fills it, so Buy works only on an instance that has been
    /// through injection.
    /// </summary>
    private sealed class View : Component, IInjectOnLoad
    {
        [InjectedProperty]
        public Shop Shop { get; private set; } = null!;

        internal Label Answer { get; init; } = null!;

        public void Buy() => Answer.Text = Shop.Buy();
    }

    /// <summary>
    /// Asks for a service but does not implement IInjectOnLoad as View does, so the error must name
    /// its type and property.
    /// </summary>
    private sealed class ForgetfulView : Component
    {
        [InjectedProperty]
        private Shop Shop { get; set; } = null!;
    }
}
