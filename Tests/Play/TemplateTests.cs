/*
 * Drives the game's own controls on a test canvas through a simulated player, who finds them by
 * the texts or names they show. Each test builds a small layout, lets frames pass where layout or
 * animation needs them, acts on it, and checks the controls' state. Handlers write to a shared
 * log, so many tests compare the exact order and number of events. Hit tests at fixed points show
 * what would receive a click there.
 */
using Engine.Input;
using Engine.UI.Events;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Kit.Pictures;
using Tests.Engine.UI;

namespace Tests.Play;

/// <summary>The game's own controls, used as a player uses them.</summary>
public sealed class TemplateTests : IDisposable
{
    private readonly CanvasFixture ui = new();
    private readonly List<string> log = [];

    public void Dispose() => ui.Dispose();

    [Fact]
    public void Buttons_answer_to_their_titles_and_refuse_while_switched_off()
    {
        // The price of 1,200 is shown with a separator. Pressing that text must reach the button
        // just as its title does.
        var button = ui.Root.Inside(Edge.Center, 240f, 60f).AddButton("Upgrade", ButtonStyle.Confirm, "up").WithPrice("cash", 1_200);
        button.Clicked.Add(() => log.Add("upgrade"));

        ui.Player.Press("Upgrade");
        ui.Player.Press("1,200");
        Assert.Equal(["upgrade", "upgrade"], log);

        button.Button.IsInteractable = false;
        // The title's colour is checked only after the frames in which the control can take on its
        // switched-off look.
        ui.Test.AdvanceFrames(2);
        Assert.Equal(Palette.Ash, button.Title!.Color);
        // Called directly, not through the pointer, to show that the button itself refuses; the
        // count stays at 2.
        button.Button.Click();
        Assert.Equal(2, log.Count);
    }

    [Fact]
    public void Fields_take_texts_and_choices()
    {
        var column = ui.Root.Inside(Edge.Center, 300f, 300f).StackDown(10f);
        var name = column.Cell(height: 50f).AddTextField("Your name");
        var style = column.Cell(height: 50f).AddDropdown("Friendly", "Competitive");
        var music = column.Cell(height: 34f).Inside(Edge.Left, 78f, 34f).AddSwitch();
        // Lets the layout place the cells before the player points at them.
        ui.Test.AdvanceFrames(1);

        ui.Player.Type("Your name", "Ember");
        ui.Player.PressKey(Key.Enter);
        ui.Player.Press("Friendly");
        ui.Player.Press("Competitive");
        ui.Player.Press("Switch");

        // The dropdown's value is an index from zero, so "Competitive" is 1.
        Assert.Equal(("Ember", 1, true), (name.Text, style.Value, music.IsOn));
    }

    [Fact]
    public void Tabs_take_turns()
    {
        var row = ui.Root.Inside(Edge.Center, 400f, 44f).StackAcross().TakeTurns();
        var (cars, engine) = (row.Cell(0f, 44f).AddTab("Cars", isChosen: true), row.Cell(0f, 44f).AddTab("Engine"));
        ui.Test.AdvanceFrames(1);

        ui.Player.Press("Engine");
        ui.Test.AdvanceFrames(1);

        Assert.Equal((false, true), (cars.Toggle.IsOn, engine.Toggle.IsOn));
        Assert.Equal((Palette.Steel, Palette.Ink), (cars.Title.Color, engine.Title.Color));
    }

    [Fact]
    public void A_card_is_dragged_onto_a_slot()
    {
        // The added component makes the card a drag source. The card goes by its title, which is
        // the name the slot logs on the drop.
        ui.Root.Inside(Edge.Left, 146f, 214f, 40f)
            .AddPartCard("Ironhorn 70", 5, CrateSprite.Gold, Palette.Rarities[2])
            .SceneObject.AddComponent<Draggable>();
        var slot = ui.Root.Inside(Edge.Right, 146f, 214f, 40f).AddCard(Palette.Card).SceneObject;
        slot.Name = "Slot";
        slot.AddComponent<Slot>().Log = log;

        ui.Player.Drag("Ironhorn 70", onto: "Slot");

        Assert.Equal(["Ironhorn 70"], log);
    }

    [Fact]
    public void A_dialog_covers_the_page_until_it_is_gone()
    {
        ui.Root.Inside(Edge.Left, 200f, 60f, 20f).AddButton("Race").Clicked.Add(() => log.Add("race"));
        var dialog = ui.Root.Fill().AddDialog("Open Early");
        dialog.Buttons.Cell(0f, 60f).AddButton("Skip").Clicked.Add(dialog.Close);
        dialog.Closed += () => log.Add("closed");

        ui.Player.Press("Race");
        dialog.Open();
        ui.Player.WaitForCall(dialog.Animator, ShowAndHide.Shown);
        // The point lies in the middle of the Race button: a margin of 20 plus half its width of
        // 200 gives x = 120. The dialog's background must be hit there instead.
        Assert.Equal(dialog.Background.SceneObject, ui.Test.World.Ui.Events.FindFirstHit(new Vector2(120f, 360f))?.Object);

        ui.Player.Press("Skip");
        ui.Player.WaitUntil(() => log.Contains("closed"), "the dialog to close");
        ui.Player.Press("Race");
        // Opening again at once overtakes the close, which must not log "closed". The second Open
        // below finds the dialog already open and changes nothing, so the last Close adds the one
        // remaining "closed".
        dialog.Close();
        dialog.Open();
        ui.Player.WaitForCall(dialog.Animator, ShowAndHide.Shown);
        dialog.Open();
        dialog.Close();
        ui.Test.Advance(1.0);

        Assert.Equal(["race", "closed", "race", "closed"], log);
        Assert.False(dialog.SceneObject.IsActive);
    }

    [Fact]
    public void A_dialog_that_was_hidden_with_its_page_no_longer_covers_it()
    {
        var page = ui.Root.Fill();
        page.Inside(Edge.Left, 200f, 60f, 20f).AddButton("Race").Clicked.Add(() => log.Add("race"));
        var dialog = page.Fill().AddDialog("Open Early");
        dialog.Open();
        ui.Player.WaitForCall(dialog.Animator, ShowAndHide.Shown);

        // The page goes away while the dialog is fully shown, with no Close call. Once the page is
        // back, the dialog must not catch the click meant for Race.
        page.IsActive = false;
        ui.Test.AdvanceFrames(1);
        page.IsActive = true;
        ui.Test.AdvanceFrames(1);
        ui.Player.Press("Race");

        Assert.Equal(["race"], log);
    }

    [Fact]
    public void Numbers_and_bars_arrive_exactly()
    {
        var counter = ui.Root.Inside(Edge.TopRight, 150f, 36f).AddCounter("cash", 48_250);
        var bar = ui.Root.Inside(Edge.Center, 200f, 14f).AddProgressBar();

        // 16,777,217 is 2^24 + 1, the first whole number a float cannot hold. A counter that ended
        // on a float would show 16,777,216, which is why the step down by one is checked as well.
        counter.Amount.Value = 16_777_217;
        bar.Show(20, 20);
        // At 0.2 s both animations must be under way, and by 0.6 s both must have arrived.
        ui.Test.Advance(0.2);
        Assert.True(!ui.Player.Shows("16,777,217") && bar.Fill.FillAmount is > 0f and < 1f, "Both should be on their way.");

        ui.Test.Advance(0.4);
        Assert.True(ui.Player.Shows("16,777,217"));
        counter.Amount.Value = 16_777_216;
        ui.Test.Advance(0.4);
        Assert.True(ui.Player.Shows("16,777,216"));
        Assert.Equal((1f, Palette.GoAcross), (bar.Fill.FillAmount, bar.Fill.Gradient));
    }

    [Fact]
    public void A_wipe_tells_when_it_covers_the_window()
    {
        var wipe = Wipe.AddTo(ui.Root.Fill());
        wipe.Covered += () => log.Add("covered");
        // The middle of the window must let clicks through before the wipe covers it and again
        // after it has uncovered, so an idle wipe does not block the game.
        Assert.Null(ui.Test.World.Ui.Events.FindFirstHit(new Vector2(640f, 360f)));

        wipe.Cover();
        ui.Player.WaitForCall(wipe.Animator, nameof(Wipe.SetWipeFullyCovered));
        Assert.Equal(["covered"], log);

        wipe.Uncover();
        ui.Test.Advance(1.0);
        Assert.Null(ui.Test.World.Ui.Events.FindFirstHit(new Vector2(640f, 360f)));
    }

    [Fact]
    public void Copies_of_a_template_are_whole()
    {
        var original = ui.Root.Inside(Edge.Left, 240f, 60f).AddButton("Original").WithPrice("gold", 5);
        original.Clicked.Add(() => log.Add("original"));

        // The copy is made after the original got its handler, yet pressing the copy must log
        // "copy" alone: the original's added listener must not fire along with it.
        var copy = original.SceneObject.Copy(ui.Root).GetComponent<GameButton>()!;
        // The original takes up x from 0 to 240, so moving the copy to 600 keeps the press from
        // landing on the wrong button.
        copy.Rect.AnchoredPosition = new Vector2(600f, 0f);
        (copy.Title!.Text, copy.Style) = ("Copy", ButtonStyle.Race);
        copy.Price!.Show("cash", 7);
        copy.Clicked.Add(() => log.Add("copy"));
        ui.Player.Press("Copy");

        Assert.Equal(["copy"], log);
        // Title and price were changed on the copy, so shared child objects would show up here.
        Assert.Equal(("Original", "5"), (original.Title!.Text, original.Price!.Amount.Text));
    }

    /// <summary>
    /// Does nothing on a drag; its presence as a drag handler is what lets the card be picked up.
    /// </summary>
    private sealed class Draggable : Component, IDragHandler
    {
        public void OnDrag(PointerEvent pointer) { }
    }

    private sealed class Slot : Component, IDropHandler
    {
        /// <summary>
        /// The test replaces this list with its own, so drops end up in the shared log.
        /// </summary>
        public List<string> Log { get; set; } = [];

        public void OnDrop(PointerEvent pointer) => Log.Add(pointer.DragHandler!.Name);
    }
}
