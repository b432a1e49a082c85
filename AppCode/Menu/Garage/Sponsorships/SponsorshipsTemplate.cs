/*
 * Builds the sponsors' grid on a given object, together with one inactive card that serves as the
 * template for the entries of ActiveSponsorshipsPanel. The card gets its surface, icon and texts
 * first, because the panel needs the finished entry and the button needs both the surface and the
 * panel. A click passes the entry to the panel's ShowInfo.
 */
using Engine.UI.Controls;
using Engine.UI.Layout;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Sounds;

namespace PDLX.Menu.Garage.Sponsorships;

/// <summary>The sponsors' cards, in columns.</summary>
internal static class SponsorshipsTemplate
{
    /// <summary>
    /// Used as a fixed row count, so 12 cards take three columns of 5, 5 and 2.
    /// </summary>
    private const int CardsPerColumn = 5;

    /// <param name="place">That of the first card.</param>
    public static void Add(SceneObject place)
    {
        // The place comes in at the size of a single card, which therefore sets the size of each
        // grid cell.
        var size = place.Rect.Size;
        place.Name = "Sponsors";
        place.AddComponent(
            new GridGroup
            {
                Constraint = GridConstraint.FixedRowCount,
                ConstraintCount = CardsPerColumn,
                CellSize = size,
                Spacing = new Vector2(8f),
            }
        );

        var card = place.Cell(size.X, size.Y);
        card.IsActive = false;
        var plate = card.AddSurface(Surfaces.Toast, leans: true);
        card.Inside(Edge.Left, 20f, 20f, 16f).AddIcon("shine", Palette.Amber);
        var entry = card.AddComponent(
            new SponsorshipDisplayEntry
            {
                NameText = card.Fill(46f, 20f, 8f, 4f)
                    .AddText("", Lettering.Value with { Size = 15f, AutoSize = (11f, 15f), Wraps = false }),
                TimeText = card.Fill(44f, 4f, 8f, 24f).AddText("", Lettering.Note, Palette.Steel),
            }
        );
        var panel = place.AddComponent(new ActiveSponsorshipsPanel { SponsorshipEntryTemplate = entry });
        card.AddComponent<ButtonClickSound>();
        card.AddComponent(
                new Button
                {
                    TargetGraphic = plate,
                    Look = new ControlLook { Hover = ButtonStyle.Default.Look.Hover },
                }
            )
            .Clicked.Bind(panel.ShowInfo, entry);
    }
}
