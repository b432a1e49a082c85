/*
 * Builds the chat panel: a scroll view for messages, an input bar, a hidden row for each kind of
 * message, and the indicators for loading and maintenance. Add is the entry. It creates the rows
 * inside the scroll content, gives them to a ChatMessageList, gives that list to a ChatView, and
 * binds the input and buttons last, because their handlers are methods of the finished view.
 * Message rows are put together from AddRow, AddBubble and AddReactions, while notices need AddRow
 * alone. The view and the list do the work afterwards; nothing here runs again except the small
 * handlers of the reaction chips.
 */
using Engine.Drawing;
using Engine.Text;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using Lattix.Kelvra.Guilds.Chat;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Sounds;
using PDLX.Menu.Profile;
using static Lattix.Kelvra.Guilds.Chat.GuildModifyingChatMessageContent;

namespace PDLX.Menu.Teams.Chat;

/// <summary>The chat panel and its rows. No label here reads tags, because other players write the texts.</summary>
internal static class ChatTemplate
{
    /// <summary>
    /// Keeps a bubble away from the opposite side: on the right for other players, on the left for
    /// own and pending messages.
    /// </summary>
    private const int Indent = 80;
    /// <summary>
    /// Fixed width of the time beside the sender's name. An own bubble shows no name, so its time
    /// has a line to itself.
    /// </summary>
    private const float TimestampWidth = 116f;

    /// <summary>
    /// Add turns each entry into a notice row that the list finds by message type. A new type needs
    /// an entry here to get its own sign; the general "info" row is passed separately as
    /// SystemMessageRowPrefab.
    /// </summary>
    private static readonly (string Type, string Icon, Color Color)[] NoticeSigns =
    [
        (MessageTypeJoined, "person", Palette.GoLine),
        (MessageTypeApproved, "check", Palette.GoLine),
        (MessageTypeLeft, "leave", Palette.Steel),
        (MessageTypeKicked, "cross", Palette.SignalRed),
        (MessageTypeAutoKicked, "clock", Palette.SignalRed),
        (MessageTypeRankChanged, "star", Palette.Amber),
    ];

    private static readonly Color UnusedReaction = Color.FromHex(0x6B6472);
    private static readonly ControlLook ChipLook = new() { Hover = new StateLook { Tint = new Color(1.6f, 1.6f, 1.6f) } };

    /// <summary>
    /// For message bodies. The copy made by "with" leaves Lettering.Body itself unchanged for other
    /// screens.
    /// </summary>
    private static readonly TextStyle Plain = Lettering.Body with { IsRich = false };
    private static readonly Sprite Bubble = TeamControls.Rounded("bubble", Palette.Card, Palette.Card, 8f);
    private static readonly Sprite OwnBubble = TeamControls.Rounded("own bubble", Color.FromHex(0xFFA512), Color.FromHex(0xFFC94A), 8f);
    private static readonly Sprite Chip = TeamControls.Rounded("reaction", Palette.Row, Palette.Row, 10f, Palette.Seam);
    private static readonly Sprite OwnChip = TeamControls.Rounded(
        "own reaction",
        Color.FromHex(0x4A3410),
        Color.FromHex(0x4A3410),
        10f,
        Palette.Amber
    );

    public static ChatView Add(SceneObject place)
    {
        place.Name = "Chat";
        place.AddSurface(TeamControls.Panel, leans: false);
        var area = place.Fill(16f, 78f, 24f, 12f);
        var scroll = area.Fill().AddScrollView(10f);
        // Rows are created in the content itself. The pending row has to be there, because
        // ChatView shows that very object at the end of the list.
        var rows = scroll.Content!.SceneObject;
        var bar = place.Strip(16f, 50f, 16f, 16f);
        // The 218 on the right is the room for the three buttons: Copy starts 140 from the edge
        // and is 70 wide, which makes 210, and 8 remain as a gap.
        var input = bar.Fill(right: 218f).AddTextField("Write to your team").Input;
        // Uses the service's own constant, so that typing stops at the length the service allows.
        input.CharacterLimit = IGuildChatService.MaxMessageLength;

        var view = place.AddComponent(
            new ChatView
            {
                ChatLog = area.AddComponent(
                    new ChatMessageList
                    {
                        ChatMessagesScrollView = scroll,
                        ChatMessageRowPrefab = AddOtherRow(rows),
                        LocalChatMessageRowPrefab = AddOwnRow(rows),
                        SystemMessageRowPrefab = AddNoticeRow(rows, "info", Palette.Steel),
                        ChatMessagePrefabs =
                        [
                            .. NoticeSigns.Select(sign => new ChatMessageList.ModifyingChatMessagePrefab(
                                sign.Type,
                                AddNoticeRow(rows, sign.Icon, sign.Color)
                            )),
                        ],
                    }
                ),
                ChatMessageInput = input,
                ChatMessageSendingIndicator = AddPendingRow(rows),
                ChatLoadingIndicator = area.Fill().AddSpinner(),
                InMaintenanceIndicator = AddNote(area, "The chat is closed for maintenance."),
                RestartRequiredIndicator = AddNote(area, "Restart the game to chat again."),
            }
        );
        // Submitted hands over the text, so it can go straight to SendChatMessage. The send
        // button's click carries no text and goes through SendTypedMessage, which reads the input.
        input.Submitted.Bind(view.SendChatMessage);
        bar.Inside(Edge.Right, 70f, 50f, 140f).AddButton("Copy").Clicked.Bind(view.Copy);
        bar.Inside(Edge.Right, 76f, 50f, 60f).AddButton("Paste").Clicked.Bind(view.Paste);
        bar.Inside(Edge.Right, 54f, 50f).AddIconButton("send", ButtonStyle.Race).Clicked.Bind(view.SendTypedMessage);
        return view;
    }

    /// <summary>
    /// Puts the portrait beside a column, so that the reactions line up under the bubble and not
    /// under the avatar.
    /// </summary>
    private static ChatMessageRow AddOtherRow(SceneObject rows)
    {
        var place = AddRow(rows, "Message", Alignment.UpperLeft, new Padding(0, Indent, 0, 0));
        var avatar = place.Cell(38f, 38f).AddAvatar(null);
        // The negative spacing pulls the reactions 4 units up over the lower edge of the bubble.
        var column = place.Cell().StackDown(-4f);
        var bubble = AddBubble(column, Bubble);
        var head = bubble.Cell().StackAcross(16f);
        var row = place.AddComponent(
            new ChatMessageRow
            {
                Portrait = place.AddComponent(new PlayerProfileView { Avatar = avatar }),
                SenderName = head.Cell().AddPlainLine(Lettering.Label with { Weight = FontWeight.Bold }),
                Timestamp = head.Cell(TimestampWidth).AddPlainLine(Lettering.Note, Palette.Steel),
                MessageText = bubble.Cell().AddText("", Plain),
            }
        );
        // Comes after the row component exists, because each chip binds its click to that row.
        AddReactions(column, row, Alignment.MiddleLeft);
        return row;
    }

    /// <summary>
    /// Mirrors the row of other players, but leaves Portrait and SenderName unset. Code that fills
    /// a row must accept null for both.
    /// </summary>
    private static ChatMessageRow AddOwnRow(SceneObject rows)
    {
        var place = AddRow(rows, "Own message", Alignment.UpperRight, new Padding(Indent, 0, 0, 0));
        var column = place.Cell().StackDown(-4f);
        var bubble = AddBubble(column, OwnBubble);
        var row = place.AddComponent(
            new ChatMessageRow
            {
                Timestamp = bubble.Cell().AddPlainLine(Lettering.Note, Palette.Ink.WithAlpha(0.75f)),
                MessageText = bubble.Cell().AddText("", Plain, Palette.Ink),
            }
        );
        AddReactions(column, row, Alignment.MiddleRight);
        return row;
    }

    /// <summary>
    /// ChatView uses this row directly, and only while it waits for an echo. It has no time and no
    /// reactions, so the bubble sits in the row without a column between.
    /// </summary>
    private static ChatMessageRow AddPendingRow(SceneObject rows)
    {
        var place = AddRow(rows, "Pending message", Alignment.UpperRight, new Padding(Indent, 0, 0, 0));
        place.AddComponent(new CanvasGroup { Alpha = 0.55f });
        // ChatView grows the row from height 0. Without the mask the bubble would stick out of the
        // row while the row is still lower than its content.
        place.AddComponent<Mask>();
        // Lets the row become lower than its content. A minimum above 0 would stop the growth
        // animation from starting at nothing.
        place.GetComponent<LayoutElement>()!.MinHeight = 0f;
        return place.AddComponent(new ChatMessageRow { MessageText = AddBubble(place, OwnBubble).Cell().AddText("", Plain, Palette.Ink) });
    }

    /// <summary>
    /// Serves joins, kicks and the like, which have no sender to show. Only MessageText is set.
    /// </summary>
    private static ChatMessageRow AddNoticeRow(SceneObject rows, string icon, Color color)
    {
        var place = AddRow(rows, "Notice", Alignment.MiddleCenter, Padding.All(4));
        place.Cell(14f, 14f).AddIcon(icon, color);
        var text = place.Cell().AddText("", Lettering.Label with { IsRich = false }, Palette.Steel, HorizontalAlignment.Center);
        return place.AddComponent(new ChatMessageRow { MessageText = text });
    }

    private static SceneObject AddRow(SceneObject rows, string name, Alignment alignment, Padding padding)
    {
        var place = rows.Cell().StackAcross(12f, alignment, padding);
        place.Name = name;
        // Starts hidden, since it is a pattern for the list to use. The pending row is the
        // exception that is shown itself, when ChatView activates it.
        place.IsActive = false;
        return place;
    }

    private static SceneObject AddBubble(SceneObject group, Sprite surface)
    {
        var bubble = group.Cell();
        bubble.AddComponent(
            new VerticalGroup
            {
                Spacing = 2f,
                Padding = new Padding(16, 16, 9, 12),
                ExpandsWidth = true,
            }
        );
        // Neither the bubble nor, below, its group claims spare width, so a short text such as
        // "ok" gets a narrow bubble. Changing only one of the two would let the other stretch.
        bubble.GetComponent<LayoutElement>()!.FlexibleWidth = 0f;
        AddBackground(bubble, surface);
        group.GetComponent<LayoutElement>()!.FlexibleWidth = 0f;
        return bubble;
    }

    /// <summary>
    /// Adds a chip for each default reaction, used or not, so that a player can be the first to
    /// pick one.
    /// </summary>
    private static void AddReactions(SceneObject column, ChatMessageRow row, Alignment alignment)
    {
        var line = column.Cell().StackAcross(6f, alignment, new Padding(12, 12, 0, 0));
        foreach (var reaction in DefaultChatReactions.IDs)
            AddReaction(line.Cell(height: 24f), row, reaction);
    }

    private static void AddReaction(SceneObject chip, ChatMessageRow row, string reaction)
    {
        chip.StackAcross(5f, Alignment.MiddleCenter, new Padding(9, 9, 0, 0)).Name = reaction;
        var surface = AddBackground(chip, Chip);
        // Both surfaces exist from the start. SetReacted only switches the amber one on or off, so
        // the plain one below stays in place.
        var highlight = AddBackground(chip, OwnChip).SceneObject;
        var icon = chip.Cell(15f, 15f).AddIcon(reaction, Palette.Chalk);
        var count = chip.Cell().AddText("", Lettering.Label with { Weight = FontWeight.Bold, Wraps = false });
        var button = chip.AddComponent(new ChatMessageReactionButton { ReactionID = reaction, ReactionCounts = [count] });
        button.SetReacted.Bind(isOwn => highlight.IsActive = isOwn);
        // An unused reaction keeps its chip but loses its count and turns grey.
        button.ReactionUpdated.Bind(isUsed =>
        {
            count.SceneObject.IsActive = isUsed;
            icon.Color = isUsed ? Palette.Chalk : UnusedReaction;
        });
        // The click passes the chip's own ReactionButton component along, so one handler on the
        // row can serve all chips. Chips are no tab stops, which keeps them out of keyboard
        // navigation.
        chip.AddComponent(
                new Button
                {
                    TargetGraphic = surface,
                    Look = ChipLook,
                    IsTabStop = false,
                }
            )
            .Clicked.Bind(row.ReactionClicked, button);
        chip.AddComponent<ButtonClickSound>();
    }

    /// <summary>Takes the size of its group without adding to it.</summary>
    private static Image AddBackground(SceneObject group, Sprite surface)
    {
        var place = group.Fill();
        // Without this the layout group would treat the surface as one more cell and place it next
        // to the content.
        place.AddComponent(new LayoutElement { IgnoresLayout = true });
        return place.AddSurface(surface, leans: false);
    }

    /// <summary>
    /// Fills the same area as the message list. ChatView.OnMaintenanceStateChanged decides when it
    /// is visible.
    /// </summary>
    private static SceneObject AddNote(SceneObject area, string text)
    {
        var note = area.Fill();
        note.IsActive = false;
        note.AddSurface(TeamControls.Panel, leans: false);
        note.Fill().AddText(text, Lettering.Body, Palette.Steel, HorizontalAlignment.Center);
        return note;
    }
}
