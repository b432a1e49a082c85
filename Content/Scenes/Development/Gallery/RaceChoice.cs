/*
 * Builds a page that offers three races, each as a card with picture, rarity, story, reward and
 * button. Build wires only the close button and returns the frame, so opening it is left to the
 * caller. The Reroll and Race buttons are for show and have no handler.
 */
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Kit.Pictures;

namespace PDLX.Content.Scenes.Development.Gallery;

/// <summary>A complete sample page, which shows how little code a screen needs.</summary>
internal static class RaceChoice
{
    /// <summary>
    /// One index runs through this table, Rarities, Palette.EventTiers and Palette.Rarities. A
    /// fourth event therefore needs a fourth entry in each of them.
    /// </summary>
    private static readonly (string Title, string Story, string Icon, int Reward)[] Events =
    [
        ("Test and Tune", "A quiet Tuesday night. Bring your Emberjack and find the green.", "cash", 250),
        ("Grudge Match", "Somebody in the pits called your paint job brown. Best of three.", "dice", 3),
        ("Midnight Money", "Heads-up, no lift, winner takes the cooler with the cash in it.", "gold", 40),
    ];

    private static readonly string[] Rarities = ["Common", "Rare", "Epic"];

    public static PageFrame Build(SceneObject place)
    {
        var page = place.AddPage("Choose a race");
        page.CloseButton.Clicked.Add(page.Close);
        page.Content.At(Edge.TopRight, .757f, .03f, .079f, .05f).AddCounter("ticket", 4);
        page.Content.At(Edge.TopRight, .843f, .03f, .079f, .05f).AddCounter("dice", 2);
        page.Content.At(Edge.Bottom, .398f, .869f, .203f, .081f).FollowIn(3).AddButton("Reroll", icon: "reroll").WithPrice("dice", 1);
        for (var i = 0; i < Events.Length; i++)
        {
            var (title, story, icon, reward) = Events[i];
            var card = page.Content.At(Edge.Center, .059f + (i * .297f), .139f, .286f, .689f).FollowIn(i);
            // The middle card is the chosen one; the button below repeats the test i == 1 to give
            // the same card the race style.
            card.AddEventCard(Palette.EventTiers[i]).IsChosen = i == 1;
            card.Line(.149f, .264f, 0f).AddSurface(new EventArtSprite(title, Palette.EventTiers[i], new EventScene()), leans: true);
            card.Line(.172f, .039f, 26f).Inside(Edge.Left, 88f, 28f).AddTag(Rarities[i], Palette.Rarities[i]);
            card.Line(.347f, .061f, 24f).AddText(title, Lettering.Title);
            card.Line(.414f, .08f, 24f).AddText(story, Lettering.Body, Palette.Steel);
            card.Line(.531f, .092f).AddPrice(icon, reward, 32f);
            card.Line(.722f, .078f).AddButton("Race", i == 1 ? ButtonStyle.Race : null);
        }

        return page;
    }
}
