/*
 * Builds the inbox: a heading, a scrolling list with its hidden model row, and the text for an
 * empty list. The visible parts go under the page, but the HUDInbox component sits on the owner
 * and only refers to them. It therefore goes on refreshing while the page is inactive.
 */
using Engine.Text;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Sounds;

namespace PDLX.Menu.News.Inbox;

/// <summary>The inbox page of the HUD's drawer.</summary>
internal static class InboxTemplate
{
    /// <summary>
    /// Five rows of 96 units would need 480, so a list that long has to scroll.
    /// </summary>
    private const float ListHeight = 420f;

    /// <param name="owner">Stays active, so that the badges are kept while the drawer is closed.</param>
    /// <param name="page">A column.</param>
    public static HUDInbox Add(SceneObject owner, SceneObject page)
    {
        page.Cell(height: 44f).Fill(left: 4f).AddText("Inbox", Lettering.Section);
        var place = page.Cell(height: ListHeight);
        return owner.AddComponent(
            new HUDInbox
            {
                EntryPrefab = AddRow(place.Fill().AddScrollView(padding: 4).Content!.SceneObject.Cell(height: 96f)),
                NoMessagesText = place.Fill().AddText("No messages", Lettering.Body, Palette.Steel, HorizontalAlignment.Center).SceneObject,
            }
        );
    }

    private static HUDInboxEntryView AddRow(SceneObject place)
    {
        // This row is only the model that HUDInbox copies. Left active, it would show up in the
        // list as an empty row.
        place.IsActive = false;
        var view = place.AddComponent(
            new HUDInboxEntryView
            {
                Row = place.AddListRow(leans: false),
                Title = AddLine(place.Strip(62f, 26f, 16f, 120f), Lettering.Value with { Size = 18f }, Palette.Chalk),
                Date = AddLine(place.Strip(62f, 26f, 16f, 16f), Lettering.Note, Palette.Steel, HorizontalAlignment.Right),
                Description = AddLine(place.Strip(36f, 24f, 16f, 16f), Lettering.Label, Palette.Steel),
                Status = AddLine(place.Strip(10f, 24f, 16f, 16f), Lettering.Label, Palette.Amber),
                Reward = AddLine(place.Strip(10f, 24f, 180f, 16f), Lettering.Label, Palette.Chalk, HorizontalAlignment.Right),
            }
        );
        place.AddComponent<ButtonClickSound>();
        // The button comes after the view because it needs the view's surface as its target and
        // the view's EntryClicked as its handler.
        place
            .AddComponent(
                new Button
                {
                    TargetGraphic = view.Row.Surface,
                    Look = new ControlLook { Hover = ButtonStyle.Default.Look.Hover },
                }
            )
            .Clicked.Bind(view.EntryClicked);
        return view;
    }

    /// <summary>
    /// Keeps each text on one line and cuts it off with an ellipsis, since the rows have a fixed
    /// height. Markup in the configured texts is shown literally.
    /// </summary>
    private static Label AddLine(
        SceneObject place,
        TextStyle style,
        Color color,
        HorizontalAlignment alignment = HorizontalAlignment.Left
    ) => place.AddText("", style with { Wraps = false, IsRich = false, Overflow = TextOverflow.Ellipsis }, color, alignment);
}
