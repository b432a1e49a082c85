/*
 * Builds the row of crate slots and its panel. Build wraps the row in a page of its own, while Add
 * puts it on a page that the caller supplies. Only one slot is built, as a template for the panel.
 * AddSlot lays four areas over each other, one for each state, adds an icon and a timer that the
 * states share, and binds the buttons to the CrateSlotView.
 */
using Engine.Drawing;
using Engine.Text;
using Engine.UI.Animation;
using Engine.UI.Graphics;
using Lattix.Kelvra.TimedUnlockables;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Screens;
using PDLX.Tips;

namespace PDLX.Crates.Slots;

/// <summary>The crate slots in the lower left corner of the home page.</summary>
internal static class CrateSlotsTemplate
{
    public const string Address = "Crates/Slots";

    private const float Width = 125f;
    private const float Height = 118f;

    public static SceneObject Build()
    {
        var page = SceneObject.CreateUi("Crate slots");
        page.Rect.Stretch();
        Add(page);
        return page;
    }

    public static CrateSlotsPanel Add(SceneObject page)
    {
        var row = page.At(Edge.BottomLeft, 0.033f, 0.706f, 0.42f, 0.164f).StackAcross(11f);
        row.Name = "Crate slots";
        var slot = AddSlot(row.Cell(Width, Height));
        // The slot is only the pattern that the panel receives as SlotTemplate, so it must not be
        // visible itself.
        slot.SceneObject.IsActive = false;
        return row.AddComponent(new CrateSlotsPanel { SlotsContainer = row, SlotTemplate = slot });
    }

    /// <summary>One slot in each state.</summary>
    public static void Sample(ScreenStage stage)
    {
        var slots = stage.Resolve<CrateSlotModel>();
        foreach (var crate in (string[])["BronzeCrate", "SilverCrate", "GoldCrate"])
            slots.TrySlotCrate(crate);
        // The order matters, because only one crate can unlock at a time. Slot 0 is started and
        // moved ahead by a day to make it ready, and only then can slot 1 start. Slot 2 is left
        // waiting.
        slots.StartUnlocking(0);
        slots.AdvanceUnlockTime(TimeSpan.FromDays(1), TimedUnlockSkipTimeSource.Cheat);
        slots.StartUnlocking(1);
        // A ready crate triggers a tip in CrateSlotView, so the tips are marked as seen before the
        // screen opens.
        stage.Resolve<TipsService>().MarkAllSeen();
        stage.Open();
    }

    private static CrateSlotView AddSlot(SceneObject slot)
    {
        slot.Name = "Crate slot";
        var empty = AddArea(slot, "Empty", Surfaces.NightPlate);
        empty.Inside(Edge.Center, 32f, 32f, 2f, 13f).AddIcon("crate", Palette.Ash);
        empty.Inside(Edge.Center, Width, 20f, -3f, -20f).AddText("Win a race", Lettering.Label, Palette.Steel, HorizontalAlignment.Center);

        var filled = AddArea(slot, "Filled", Surfaces.Card(Color.Clear));
        var start = ButtonPlace(filled).AddButton("Start");
        var sheen = Sheen.AddTo(start.SceneObject).GetComponent<Animator>()!;

        var unlocking = AddArea(slot, "Unlocking", Surfaces.Card(Palette.Amber));
        // The view replaces this amount through EarlyUnlockPrice as soon as it gets a cost in
        // currency.
        var hurry = ButtonPlace(unlocking).AddPriceButton("gold", 0);

        var ready = AddArea(slot, "Ready", Surfaces.ClaimableRow);
        ready.Inside(Edge.Top, 110f, 80f, 5f, -5f).AddPicture(Shapes.Light, Palette.GoLine.WithAlpha(0.5f)).Glow = 1f;
        var open = ButtonPlace(ready).AddButton("Open", ButtonStyle.Confirm);
        var readySheen = Sheen.AddTo(ready).GetComponent<Animator>()!;
        // Lets the titles shrink from 16 down to 11 to fit the narrow buttons. Both buttons are
        // created with a text, which is why their titles are taken as not null.
        foreach (var title in (Label?[])[start.Title, open.Title])
            title!.Style = title.Style with { Size = 16f, AutoSize = (11f, 16f) };

        // Added to the slot after the areas and not to one of them, so icon and timer lie above
        // whichever area is shown. The icon stays off until UpdateItemDisplay has a crate.
        var icon = slot.Inside(Edge.Top, 58f, 54f, 5f, 8f).AddPicture(null);
        icon.IsEnabled = false;
        var timer = slot.Inside(Edge.Bottom, Width, 18f, -2f, 38f)
            .AddText("", Lettering.Label with { Weight = FontWeight.Bold, Wraps = false }, null, HorizontalAlignment.Center);
        // Both sheen animators go to the view and also to SheenDelay, whose SyncPhase the view
        // calls whenever it updates the sheen.
        var view = slot.AddComponent(
            new CrateSlotView
            {
                EmptySlotArea = empty,
                FilledSlotArea = filled,
                UnlockingSlotArea = unlocking,
                ReadyToOpenArea = ready,
                CountdownTimerText = timer,
                CrateIcon = icon,
                EarlyUnlockPrice = hurry.Price!,
                FilledAnimator = sheen,
                ReadyToOpenAnimator = readySheen,
                SheenDelay = slot.AddComponent(new SheenDelayAnimator { Animators = [sheen, readySheen] }),
            }
        );
        // Bound last, because the handlers belong to the view, which needs the finished areas and
        // price label first.
        start.Clicked.Bind(view.OnStartUnlockClicked);
        hurry.Clicked.Bind(view.OnEarlyUnlockClicked);
        open.Clicked.Bind(view.OnOpenItemClicked);
        return view;
    }

    /// <summary>
    /// Each area fills the whole slot, so the areas cover one another and rely on the view to
    /// choose which one shows.
    /// </summary>
    private static SceneObject AddArea(SceneObject slot, string name, Sprite surface)
    {
        var area = slot.Fill();
        area.Name = name;
        area.AddSurface(surface, leans: true);
        return area;
    }

    /// <summary>
    /// Shared by the start, price and open buttons, so the button stays in the same spot when the
    /// slot changes its state.
    /// </summary>
    private static SceneObject ButtonPlace(SceneObject area) => area.Inside(Edge.Bottom, 107f, 30f, -7f, 7f);
}
