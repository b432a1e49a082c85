/*
 * Builds the crew page, its sample state and the crew column of the garage view in code. Add lays
 * out the header, slots, grid and description card, hands the parts to a CrewManagementPanel and
 * then binds the buttons to the panel's methods. The private helpers return the component or
 * object that their caller needs for a required property, so parts are made before the component
 * that holds them. Opening and closing the page is left to the caller, through the open callback
 * and the panel's ClosePanel event.
 */
using Engine.Drawing;
using Engine.Text;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Dragging;
using PDLX.Kit.Motion;
using PDLX.Kit.Sounds;
using PDLX.Menu.Widgets;
using PDLX.Screens;

namespace PDLX.Menu.Garage.Crew;

/// <summary>Three slots over a grid of all crew members, and the selected one's description beside them.</summary>
internal static class CrewPageTemplate
{
    public const string Address = "Garage/Crew";

    /// <summary>
    /// Used for both the page's slots and the column's portraits, whose index is the slot index in
    /// the model. The model computes its limit separately; the column shows a lock for an empty
    /// slot at or past it.
    /// </summary>
    private const int SlotCount = 3;
    private const float CellWidth = 66f;
    private const float CellHeight = 108f;

    public static SceneObject Build() => ScreenEntry.Alone(static page => Add(page.Fill()));

    public static void Sample(ScreenStage stage)
    {
        var members = stage.Resolve<AppConfiguration>().Inventory.GetItems<CrewMember>();
        // Leaving the last member out gives the grid a locked cell to show next to the owned ones.
        foreach (var member in members.SkipLast(1))
            stage.Resolve<InventoryManager>().AwardInGame(member.ID, 1);
        // Comes after the awards, since unowned crew is refused, and before the page opens, since
        // BeginSession copies the slots at that moment.
        stage.Resolve<CrewModel>().TryFinalizeAdjustments([members[0]], out _);

        var panel = stage.Open<CrewManagementPanel>();
        panel.Slots[0].OnClick();
    }

    /// <summary>The page is open while its place is active.</summary>
    public static CrewManagementPanel Add(SceneObject page)
    {
        page.AddComponent(new Image { Color = PopupTemplates.MenuPageScrim });
        var header = page.AddMenuPageHeader("Crew");
        page.At(Edge.Left, .025f, .425f, .6f, .04f)
            .AddText("Drag a crew member onto a slot, or click them twice", Lettering.Body, Palette.Steel);
        var card = page.At(Edge.Right, .644f, .128f, .331f, .783f).FollowIn(1);
        var description = AddDescription(card);
        var confirm = card.Strip(22f, 60f, 32f, 32f).AddButton("Make changes", ButtonStyle.Confirm);

        // The slots start at .039, .230 and .421; at a width of .181 this leaves a gap of .010
        // between neighbours.
        var panel = page.AddComponent(
            new CrewManagementPanel
            {
                Slots =
                [
                    .. Enumerable
                        .Range(0, SlotCount)
                        .Select(i => AddSlot(page.At(Edge.Left, .039f + (i * .191f), .128f, .181f, .278f).FollowIn(i), i)),
                ],
                CellTemplate = AddCell(
                    page.At(Edge.Left, .033f, .483f, .57f, .314f).FollowIn(2).StackInGrid(10, CellWidth, CellHeight, 7f)
                ),
                Description = description,
                CooldownNote = page.At(Edge.Left, .025f, .83f, .6f, .04f).AddText("", Lettering.Body, Palette.Steel),
                MakeChangesButton = confirm.Button,
            }
        );
        // CreateGrid attaches only the drag handlers to the copies, so the click is bound here on
        // the template.
        panel.CellTemplate.SelectButton.Clicked.Bind(panel.CellTemplate.OnClick);
        confirm.Clicked.Bind(panel.ApplyChanges);
        // Same path as BackPressed, so both ask before pending changes are lost.
        header.Back.Clicked.Bind(panel.CloseDialogAfterConfirm);
        return panel;
    }

    /// <summary>The crew on duty with the button that leads to the page, for the right edge of the garage.</summary>
    public static CrewColumn AddColumn(SceneObject view, Action open)
    {
        var portraits = new Image[SlotCount];
        for (var i = 0; i < SlotCount; i++)
        {
            // The rows start at .167, .286 and .405, each .108 high, so the last ends at .513,
            // before the Manage button at .528.
            var place = view.At(Edge.TopRight, .905f, .167f + (i * .119f), .061f, .108f);
            AddButton(place, Surfaces.NightPlate).Clicked.Bind(open);
            portraits[i] = place.Fill(5f, 2f, 5f, 6f).AddPicture(null);
        }

        var heading = view.At(Edge.TopRight, .905f, .115f, .061f, .042f);
        heading.AddSurface(Surfaces.NightPlate, leans: true);
        heading.Fill().AddText("Crew", Lettering.Display(18f), null, HorizontalAlignment.Center);
        var manage = view.At(Edge.TopRight, .885f, .528f, .088f, .06f);
        manage.AddButton("Manage").Clicked.Bind(open);
        // The same badge location that CrewModel updates on a change of ownership and that the
        // crew page clears when it opens.
        manage.AddBadge(static at => at.NewCrew);
        return view.AddComponent(new CrewColumn { Portraits = portraits });
    }

    private static ActiveCrewSlot AddSlot(SceneObject place, int index)
    {
        place.Name = $"Crew slot {index + 1}";
        var button = AddButton(place, Surfaces.NightPlate);
        var glyph = place.Inside(Edge.Center, 36f, 36f).AddIcon("plus", Palette.Ash);

        var filled = place.Fill();
        filled.AddSurface(Surfaces.Card(Palette.Amber), leans: true);
        var icon = filled.Inside(Edge.Bottom, 130f, 130f, 0f, 46f).AddPicture(null);
        var name = filled.Strip(6f, 38f, 4f, 30f).AddText("", Lettering.Display(20f) with { AutoSize = (13f, 20f), Wraps = false });

        var cooldown = place.Inside(Edge.TopLeft, 132f, 26f, 26f, 10f);
        cooldown.AddSurface(Surfaces.Chip, leans: true);
        var target = place.Fill();
        target.AddSurface(Surfaces.ClaimableRow, leans: true);
        target.Fill().AddText("Drop here", Lettering.Value, Palette.GoLine, HorizontalAlignment.Center);
        // Starts hidden; the slot gets it as the indicator that the panel's ShowDropTargets asks
        // for during a drag.
        target.IsActive = false;
        var remove = place
            .Inside(Edge.TopRight, 34f, 34f, -4f, 10f)
            .AddIconButton("cross")
            .Sounding(ButtonClickSound.ButtonSoundType.Cancel);
        remove.SceneObject.Name = "Remove";

        var slot = place.AddComponent(
            new ActiveCrewSlot
            {
                IconImage = icon,
                NameText = name,
                FilledOverlay = filled,
                RemoveButton = remove.SceneObject,
                Lock = place.Inside(Edge.TopRight, 22f, 22f, 2f, 12f).AddIcon("lock", Palette.Steel).SceneObject,
                CrewSlotIcon = glyph,
                CooldownText = cooldown
                    .Fill()
                    .AddText("", Lettering.Value with { Size = 14f, Wraps = false }, null, HorizontalAlignment.Center),
                CooldownPlate = cooldown,
                SelectionFrame = AddSelectionFrame(place),
                DraggingActiveEmptyIndicator = target,
            }
        );
        button.Clicked.Bind(slot.OnClick);
        remove.Clicked.Bind(slot.Remove);
        return slot;
    }

    private static CrewMemberGridEntry AddCell(SceneObject grid)
    {
        var place = grid.Cell(CellWidth, CellHeight);
        // The template itself stays hidden; the panel's cells are copies of it.
        place.IsActive = false;
        place.AddSurface(Surfaces.NightPlate, leans: true);
        // Button, icon and drag image sit on this inner object, so that Initialize can hide them
        // together by switching off the button's object. The lock and frame are on the outer place
        // and are unaffected, which lets a cell show a lock with no member.
        var face = place.Fill();
        return place.AddComponent(
            new CrewMemberGridEntry
            {
                SelectButton = AddButton(face, Surfaces.Card(Palette.Ash)),
                IconImage = face.Inside(Edge.Center, 62f, 62f).AddPicture(null),
                DraggableImage = face.AddComponent<DraggableImage>(),
                LockedOverlay = place.Inside(Edge.Center, 20f, 20f).AddIcon("lock", Palette.Seam).SceneObject,
                SelectionFrame = AddSelectionFrame(place),
            }
        );
    }

    private static CrewDescriptionView AddDescription(SceneObject card)
    {
        card.AddSurface(Surfaces.Panel(Palette.Amber), leans: false);
        card.Inside(Edge.Top, 380f, 220f, 0f, 6f)
            .AddComponent(
                new Image
                {
                    Sprite = Shapes.Light,
                    Color = Palette.Amber.WithAlpha(0.22f),
                    IsHitTarget = false,
                }
            );
        var body = card.Fill(32f, 96f, 32f, 292f).AddText("", Lettering.Body with { Size = 18f });
        body.Vertical = VerticalAlignment.Top;
        return card.AddComponent(
            new CrewDescriptionView
            {
                Portrait = card.Inside(Edge.Top, 190f, 190f, 0f, 24f).AddPicture(null),
                DescriptionTitleText = card.Inside(Edge.TopLeft, 360f, 44f, 32f, 236f)
                    .AddText("", Lettering.Title with { AutoSize = (20f, 34f), Wraps = false }),
                DescriptionBodyText = body,
                NoSelectionPlaceholder = AddPlaceholder(card, "Click a crew member to see what they can do."),
                NoCrewPlaceholder = AddPlaceholder(card, "Nobody works for you yet. Crew members come with crates and missions."),
            }
        );
    }

    private static SceneObject AddPlaceholder(SceneObject card, string text)
    {
        // Both placeholders fill the same card at the same positions, which works because Show
        // activates at most one of them.
        var place = card.Fill();
        place.Inside(Edge.Top, 110f, 110f, 0f, 64f).AddIcon("team", Palette.Ash);
        place
            .Inside(Edge.Top, 330f, 90f, 0f, 220f)
            .AddText(text, Lettering.Body with { Size = 18f }, Palette.Steel, HorizontalAlignment.Center);
        return place;
    }

    private static Button AddButton(SceneObject place, Sprite surface)
    {
        place.AddComponent<ButtonClickSound>();
        // Only the hover look is taken from the default style; the rest stays as ControlLook
        // defines it.
        return place.AddComponent(
            new Button
            {
                TargetGraphic = place.AddSurface(surface, leans: true),
                Look = new ControlLook { Hover = ButtonStyle.Default.Look.Hover },
            }
        );
    }

    private static SceneObject AddSelectionFrame(SceneObject place)
    {
        var frame = place.Fill().AddSurface(Surfaces.Frame(Palette.Amber), leans: true);
        // The frame covers the whole place and must let pointer input through, or the second click
        // on a selected cell would not reach its button.
        frame.IsHitTarget = false;
        // A grid cell reads this flag as its selected state, so a frame that started active would
        // turn the first click into a double click.
        frame.SceneObject.IsActive = false;
        return frame.SceneObject;
    }
}
