/*
 * Builds the edit-car view in code and wires it up. Add lays out the tabs, cards and buttons,
 * hands them to a new PartListPanel and binds the clicks to it. AddDragRegistry comes afterwards,
 * since it needs that panel, and adds the hint, the ability message and the component that follows
 * drags. Tabs and cards are made once as hidden templates.
 */
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Dragging;
using PDLX.Menu.Garage.PartPanel;
using PDLX.Menu.Garage.Parts;
using PDLX.Menu.Widgets;

namespace PDLX.Menu.Garage.PartList;

/// <summary>The edit-car view: tabs, two rows of cards, and the way to the next upgrade.</summary>
internal static class PartListTemplate
{
    /// <summary>
    /// Four cards with three gaps take 4 * 148 + 3 * 8 = 616. A car card is 2 * 148 + 8 = 304 wide,
    /// so two with a gap take 616 as well, and both grids fill the same width. The panel's default
    /// page sizes, 8 and 4, give two rows in each.
    /// </summary>
    private const float CardWidth = 148f;
    private const float CardHeight = 152f;
    private const float Gap = 8f;

    /// <param name="page">Gets the panel's component, which must also run while the view is hidden.</param>
    public static PartListPanel Add(
        SceneObject page,
        SceneObject view,
        GaragePageNavigationBehavior navigation,
        VehiclePartManagementPanel details
    )
    {
        var tab = view.At(Edge.TopLeft, .028f, .122f, .5f, .053f).StackAcross(6f).TakeTurns().Cell(120f, 38f).AddTab("");
        tab.SceneObject.IsActive = false;

        var cards = view.At(Edge.TopLeft, .036f, .189f, .482f, .434f);
        cards.Name = "Part list";
        cards.AddComponent(new Image { Color = Color.Clear });

        var upgrades = view.At(Edge.TopLeft, .029f, .636f, .14f, .061f).AddButton("Upgrades", ButtonStyle.Confirm, "up");
        upgrades.SceneObject.Name = "Next upgrade";
        var count = upgrades.Content.Cell().AddText("0", Lettering.Display(18f) with { Wraps = false }, Palette.Ink);
        count.SceneObject.SiblingIndex = 1;

        var showAll = view.At(Edge.TopLeft, .176f, .636f, .09f, .061f).AddButton("Show all");
        var search = view.At(Edge.TopLeft, .564f, .636f, .3f, .061f).AddTextField("Search");
        // Inactive, but still needed: the panel reads its search terms from this field at each
        // rebuild and empties it when the car changes.
        search.SceneObject.IsActive = false;

        var panel = page.AddComponent(
            new PartListPanel
            {
                View = cards.AddComponent(
                    new PartListView
                    {
                        PartTypeButtonTemplate = tab,
                        SelectablePartButtonTemplate = AddCardGrid(cards, columns: 4, CardWidth, navigation),
                        SelectableVehicleButtonTemplate = AddCardGrid(cards, columns: 2, (2f * CardWidth) + Gap, navigation).ForVehicles(),
                        PaginationBar = view.At(Edge.TopLeft, .272f, .636f, .24f, .061f).AddPagination(),
                    }
                ),
                PartManagementPanel = details,
                UpgradesAvailableCountText = count,
                UpgradesAvailableText = upgrades.Title!,
                NavigateToNextUpgradeButton = upgrades.Button,
                CurrentSearch = search.Input,
            }
        );
        // Bound only now, because the handlers are methods of the panel created above.
        upgrades.Clicked.Bind(panel.ScrollToNextUpgrade);
        showAll.Clicked.Bind(panel.ToggleShowAll);
        search.Input.Changed.Bind(panel.Search);
        return panel;
    }

    public static void AddDragRegistry(SceneObject page, SceneObject view, PartListPanel list, SceneObject slots)
    {
        view.At(Edge.TopLeft, .568f, .636f, .4f, .061f)
            .AddText("Click a card for its details, or drag it onto its slot below.", Lettering.Body, Palette.Steel);
        // Covers nearly the same area as the hint. It starts at alpha 0, and the registry fades it
        // in during a drag if the part has an ability text.
        var message = view.At(Edge.TopLeft, .562f, .61f, .4f, .085f);
        message.AddSurface(Surfaces.Toast, leans: true).IsHitTarget = false;
        page.AddComponent(
            new GaragePartListDragRegistry
            {
                PartListPanel = list,
                EquippedPartSlotsRoot = slots,
                AbilityMessageCanvasGroup = message.AddComponent(new CanvasGroup { Alpha = 0f }),
                AbilityMessageText = message.Fill(24f, 4f, 16f, 4f).AddText("", Lettering.Body with { AutoSize = (12f, 16f) }),
            }
        );
    }

    /// <returns>The grid's hidden card, which the list copies.</returns>
    private static VehiclePartSelectionButton AddCardGrid(
        SceneObject cards,
        int columns,
        float width,
        GaragePageNavigationBehavior navigation
    )
    {
        // Button, badge and DraggableImage all belong to this one object, so each copy is a
        // complete card. The drag registry expects a DraggableImage on every card and would fail
        // without it.
        var place = cards.Fill().StackInGrid(columns, width, CardHeight, Gap).Cell(width, CardHeight);
        var card = place.AddPartButton().Navigating(navigation);
        card.ShowsEquipped = true;
        card.NewBadgeView = place.AddBadge(static at => at.NewPartInfo);
        place.AddComponent<DraggableImage>();
        place.IsActive = false;
        return card;
    }
}
