/*
 * Fills one gallery page with sample cards, crate slots, claim rows and toasts, from values fixed
 * in the code. Build places each piece by fractions of the page, mostly worked out from a loop
 * index. The numbers handed to FollowIn run from 0 to 4 for the part cards up to 10 for the last
 * toast. Once built, the part cards share one list, through which a click moves the choice from
 * card to card.
 */
using Engine.Drawing;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Kit.Pictures;
using PDLX.Kit.Sounds;

namespace PDLX.Content.Scenes.Development.Gallery;

/// <summary>Cards of parts in all rarities, rows to claim, and toasts.</summary>
internal static class CardsPage
{
    /// <summary>
    /// The index of an entry also picks its colour from Palette.Rarities, so this table must not
    /// outgrow that list.
    /// </summary>
    private static readonly (string Name, int Level, Sprite Picture, int Parts, int Needed)[] Parts =
    [
        ("Slam Five", 4, new GearSprite("Slam Five", Palette.Rarities[0], 14, 5), 8, 10),
        ("Triple Hat", 6, new IntakeSprite("Triple Hat", Color.FromHex(0x4396F0), 3), 11, 20),
        ("Ironhorn 70", 5, new EngineSprite("Ironhorn 70", Color.FromHex(0xF4621E), EngineTop.Scoop), 24, 20),
        ("Night Choir", 1, new EngineSprite("Night Choir", Palette.Amber, EngineTop.AirCleaner), 1, 4),
        ("Blackbox Two", 9, new ControlUnitSprite("Blackbox Two", Color.FromHex(0xE23A52)), 12, 40),
    ];

    public static void Build(SceneObject page)
    {
        // The click handlers hold this same list and read it at the click, so the first card also
        // reaches those added after it.
        var cards = new List<Card>();
        for (var i = 0; i < Parts.Length; i++)
        {
            var (name, level, picture, count, needed) = Parts[i];
            var card = page.At(Edge.TopLeft, .04f + (i * .12f), .15f, .114f, .297f)
                .FollowIn(i)
                .AddPartCard(name, level, picture, Palette.Rarities[i]);
            card.Upgrade.Show(count, needed);
            // Of the five, just Ironhorn 70 gets the marker, with 24 parts where 20 are needed;
            // Slam Five has 8 of 10.
            card.UpgradeMarker.IsActive = count >= needed;
            card.Card.IsChosen = i == 2;
            cards.Add(card.Card);
            card.SceneObject.AddComponent<Engine.UI.Controls.Button>()
                .Clicked.Add(() => cards.ForEach(other => other.IsChosen = other == card.Card));
            card.SceneObject.AddComponent<ButtonClickSound>();
        }

        var small = page.At(Edge.TopLeft, .66f, .15f, .13f, .169f)
            .FollowIn(5)
            .AddPartCard("Sticky Nines", 3, new WheelSprite("Sticky Nines", Palette.Amber, 5), Palette.Rarities[1]);
        small.Upgrade.Show(3, 4);
        small.QuantityTag.IsActive = true;
        small.Quantity.Text = "+4";

        string[] crates = ["Open", "Start", "1h 0m", "2h 14m"];
        for (var i = 0; i < crates.Length; i++)
        {
            // Two columns by remainder and two rows by whole division: i = 3 gives column 1 and
            // row 1, so .895 across and .31 down.
            var slot = page.At(Edge.TopLeft, .82f + (i % 2 * .075f), .15f + (i / 2 * .16f), .07f, .14f).FollowIn(6 + i);
            slot.AddCard(i == 0 ? Palette.GoLine : Palette.Card);
            slot.Inside(Edge.Center, 48f, 46f, 0f, 12f).AddPicture(i == 0 ? CrateSprite.Gold : CrateSprite.Silver);
            slot.Strip(10f, 18f).AddText(crates[i], Lettering.Display(14f), null, Engine.Text.HorizontalAlignment.Center);
        }

        (string Task, string Icon, int Reward, bool Done)[] missions =
        [
            ("Win 3 races", "cash", 300, true),
            ("Hit 10 perfect shifts", "dice", 2, false),
        ];
        for (var i = 0; i < missions.Length; i++)
        {
            var (task, icon, reward, done) = missions[i];
            var row = page.At(Edge.TopLeft, .035f + (i * .392f), .51f, .381f, .117f).FollowIn(7 + i);
            row.AddListRow(isClaimable: done);
            row.Inside(Edge.TopLeft, 240f, 24f, 40f, 12f)
                .AddText(task, Lettering.Body with { Size = 18f, Weight = Engine.Text.FontWeight.SemiBold });
            row.Inside(Edge.BottomLeft, 90f, 26f, 26f, 14f).AddPrice(icon, reward);
            if (done)
                row.Inside(Edge.Right, 134f, 48f, 26f).AddButton("Claim", ButtonStyle.Confirm);
        }

        page.At(Edge.TopLeft, .035f, .69f, .328f, .083f).FollowIn(9).AddToast("Insufficient 🎲 Dice!");
        var toast = page.At(Edge.TopLeft, .4f, .68f, .375f, .1f).FollowIn(10).AddProgressToast("Lucky Fern");
        toast.Picture.Sprite = CrateSprite.Ruby;
        // Text and bar are set apart from each other, so "5 / 10" has to be matched by the share
        // 0.5 by hand.
        toast.Count.Text = "5 / 10";
        toast.Bar.Share = 0.5f;
    }
}
