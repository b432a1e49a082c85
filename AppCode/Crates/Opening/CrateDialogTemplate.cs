/*
 * Builds the object tree of the crate opening dialog in code and wires its pieces together. Build
 * makes a page with a black overlay, which holds the crate stage, the zap balance and the collect
 * button, and beside it a layer for the reward cards. All of these go to CrateDialog through its
 * properties, and one CrateSounds component is shared by the stage and the dialog. Sample prepares
 * an inventory and sends a crate through the normal reward processing.
 */
using Engine.Text;
using Engine.UI;
using Engine.UI.Graphics;
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Icons;
using PDLX.Kit.Motion;
using PDLX.Kit.Sounds;
using PDLX.Menu.Balances;
using PDLX.Menu.Garage.Parts;
using PDLX.Rewards;
using PDLX.SaveData;
using PDLX.Screens;
using PDLX.Tips;

namespace PDLX.Crates.Opening;

/// <summary>The crate at the bottom of a dark screen, with its cards above it.</summary>
internal static class CrateDialogTemplate
{
    public const string Address = "Crates/Opening";

    /// <summary>
    /// AddCard derives its text width from the card width, 176 - 28 = 148, so a wider card also
    /// widens its text. The picture, the amount tag and the zap button have sizes of their own and
    /// must be adjusted by hand.
    /// </summary>
    private const float CardWidth = 176f;
    private const float CardHeight = 236f;

    public static SceneObject Build()
    {
        var page = SceneObject.CreateUi("Crate");
        page.Rect.Stretch();
        var sounds = page.AddComponent<CrateSounds>();
        var overlay = page.Fill();
        overlay.Name = "Overlay";
        overlay.AddComponent(new Image { Color = Color.Black });
        var stage = AddStage(overlay, sounds);
        overlay.Inside(Edge.BottomLeft, 104f, 36f, 35f, 22f).AddBalance(CurrencyType.Zaps, hasMore: false);
        var collect = overlay.At(Edge.BottomRight, 0.759f, 0.875f, 0.211f, 0.089f).AddButton("Collect", ButtonStyle.Confirm);
        collect.SceneObject.AddComponent(new Punch { PlaysWhenShown = true });
        // The button starts inactive and reaches the dialog as CollectButton. Its punch is set to
        // play when shown, so it belongs to that later moment and not to the building of the page.
        collect.SceneObject.IsActive = false;

        // The cards are a sibling of the overlay and not its child. The overlay's canvas group
        // starts at alpha 0 and would otherwise hide the cards together with the background.
        var cards = page.Fill();
        cards.Name = "Cards";
        var view = page.AddComponent(
            new CrateDialog
            {
                OverlayCanvasGroup = overlay.AddComponent(new CanvasGroup { Alpha = 0f }),
                Stage = stage,
                Sounds = sounds,
                EntryTemplate = AddCard(cards.Inside(Edge.Center, CardWidth, CardHeight, 0f, -90f)),
                RewardCardsContainer = cards,
                CollectButton = collect.SceneObject,
                TipsTarget = page.Fill().AddComponent<TipsDisplayTarget>(),
            }
        );
        // The dialog needs the button as a property and the button needs the dialog's handler, so
        // the click can be bound only after both exist.
        collect.Clicked.Bind(view.OnDismissClicked);
        return page;
    }

    public static void Sample(ScreenStage stage)
    {
        var catalogue = stage.Resolve<AppConfiguration>().Inventory;
        var inventory = stage.Resolve<InventoryManager>();
        foreach (var part in catalogue.GetItems<VehiclePart>().Where(static part => part is not VehicleBody))
            inventory.AwardInGame(part.ID, 1);
        // Comes after the awards, so that the parts just handed out are covered too.
        stage.Resolve<GameDataManager>().MarkAllPartsAsSeen();
        var crate = catalogue.Get<Crate>("RubyCrate")!;
        inventory.AwardInGame(crate.ID, 1);
        stage.Resolve<RewardProcessingService>().ProcessCrateAsync(crate);
    }

    private static CrateStage AddStage(SceneObject overlay, CrateSounds sounds)
    {
        // The light is a sibling of the stage place and comes before it, so the crate is drawn
        // over the glow. It also stays where it is when CrateStage.Leave moves the crate down, and
        // only fades.
        var light = overlay.Fill();
        light.Name = "Light";
        // The three glows go from wide and dark to small and pale, which makes the light look
        // hottest near the crate.
        AddGlow(light.Inside(Edge.Center, 1900f, 1300f, 0f, -40f), Color.FromHex(0x521806));
        AddGlow(light.Inside(Edge.Center, 860f, 700f, 0f, 10f), Color.FromHex(0xFF8A1F).WithAlpha(0.26f));
        AddGlow(light.Inside(Edge.Center, 520f, 340f, 0f, -95f), Color.FromHex(0xFFE9D8).WithAlpha(0.3f));
        light.Inside(Edge.Center, 1200f, 480f, 0f, 100f).AddComponent<Embers>();

        var place = overlay.Inside(Edge.Center, 640f, 560f, 0f, -80f);
        place.Name = "Stage";
        // The shaker sits on the picture and the stage on its parent. The shake and the slide in
        // CrateStage.Leave therefore work on different objects and don't disturb each other.
        var picture = place.Fill().AddComponent(new RawImage { IsHitTarget = false });
        return place.AddComponent(
            new CrateStage
            {
                Picture = picture,
                Shaker = picture.SceneObject.AddComponent(new ObjectShaker { TranslationMax = 160f, RandomSpeed = 25f }),
                Light = light.AddComponent(new CanvasGroup { Alpha = 0f }),
                Sounds = sounds,
            }
        );
    }

    /// <summary>
    /// The glows take no hits, because at up to 1900 by 1300 units they reach far beyond the crate.
    /// </summary>
    private static void AddGlow(SceneObject place, Color color) =>
        place.AddComponent(
            new Image
            {
                Sprite = Shapes.Light,
                Color = color,
                Glow = 1f,
                IsHitTarget = false,
            }
        );

    private static CrateDialogCardEntry AddCard(SceneObject place)
    {
        place.Name = "Card";
        // This card serves as the dialog's EntryTemplate, so it stays inactive itself.
        place.IsActive = false;
        var sides = place.Fill().AddTwoSidedCard();
        var part = sides.Front.Fill().AddPartButton();
        // With hits not blocked, the part button on the front doesn't catch the clicks meant for
        // the card.
        part.SceneObject.AddComponent(new CanvasGroup { BlocksHits = false });

        // This second face fills the same area as the part button. The entry receives them as
        // TextDisplay and PartDisplay, and they overlap if both are active.
        var other = sides.Front.Fill();
        other.AddCard(Palette.Amber);
        var picture = other.Inside(Edge.Top, 96f, 96f, 6f, 36f).AddPicture(null);
        var text = other
            .Inside(Edge.Bottom, CardWidth - 28f, 76f, -11f, 18f)
            .AddText("", Lettering.Display(24f) with { AutoSize = (14f, 24f) }, null, HorizontalAlignment.Center);

        var amount = sides.Front.Inside(Edge.Top, 58f, 31f, 22f, -16f);
        return place.AddComponent(
            new CrateDialogCardEntry
            {
                Sides = sides,
                CanvasGroup = place.AddComponent<CanvasGroup>(),
                PartDisplay = part,
                TextDisplay = other,
                Text = text,
                TextPicture = picture,
                AmountAddedContainer = amount,
                AmountAddedText = amount.AddTag("", Palette.Chalk),
                ZapButton = place
                    .Inside(Edge.Bottom, 140f, 44f, -27f, -56f)
                    .AddButton("Zap")
                    .Sounding(ButtonClickSound.ButtonSoundType.Spend),
                RevealEffect = RewardLanding.AddTo(place, Palette.Amber),
                ZapEffect = RewardLanding.AddTo(place, GameIcons.ColorOf("zap") ?? Palette.Chalk),
            }
        );
    }
}
