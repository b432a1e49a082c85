/*
 * Builds the object trees of the game's dialogs and returns each as a PDLXDialog with its parts
 * filled in. Both styles go through Build, whose callback may add content between the message and
 * the buttons; the wait style puts its bulbs there. The panel stacks its children vertically, so
 * the order of creation is the order on screen, save for parts that ignore the layout. The Motion
 * controller fades and scales the dialog and Waiting lights the bulbs; both reach objects by name,
 * so names and tracks must change together.
 */
using Engine.Objects;
using Engine.UI;
using Engine.UI.Animation;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using PDLX.Content.Art;
using PDLX.Content.Art.Icons;

namespace PDLX.Content.Templates.Dialogs;

/// <summary>The looks of the game's messages, by their styles.</summary>
internal static class DialogTemplates
{
    public const string WaitStyle = "Wait";

    private const string PanelName = "Panel";
    private const float Width = 600f;
    private const float CrownHeight = 4f;
    /// <summary>
    /// Half of what two buttons can fill: 600 less the panel's side padding of 64, the row's of 10
    /// and one gap of 12 leaves 514. A change to any of these calls for a new width.
    /// </summary>
    private const float ButtonWidth = 257f;
    private const float BackgroundAlpha = 0.72f;
    private const float MoveSeconds = 0.2f;
    private const float StartScale = 0.94f;

    /// <summary>
    /// Sets the number of tracks, the length of the loop and the number of bulbs created, so that
    /// the three agree.
    /// </summary>
    private const int BulbCount = 5;
    private const float BulbStepSeconds = 0.18f;

    /// <summary>
    /// Gone ends at the alpha and scale from which Shown starts, so a dialog can be shown again
    /// without a jump. The transitions name no source state: Show is not tied to Hidden, nor Hide
    /// to Shown.
    /// </summary>
    private static readonly AnimationController Motion = new()
    {
        States =
        [
            new AnimationState("Hidden", new AnimationClip("Hidden", 0f) { Tracks = [AnimationTrack.Hold("", AnimatedProperty.GroupAlpha, 0f)] }),
            new AnimationState("Shown", new AnimationClip("Shown", MoveSeconds)
            {
                Tracks =
                [
                    AnimationTrack.EaseOut("", AnimatedProperty.GroupAlpha, 0f, 1f, MoveSeconds),
                    AnimationTrack.EaseOut(PanelName, AnimatedProperty.Scale, StartScale, 1f, MoveSeconds),
                ],
            }),
            new AnimationState("Gone", new AnimationClip("Gone", MoveSeconds)
            {
                Tracks =
                [
                    AnimationTrack.EaseIn("", AnimatedProperty.GroupAlpha, 1f, 0f, MoveSeconds),
                    AnimationTrack.EaseIn(PanelName, AnimatedProperty.Scale, 1f, StartScale, MoveSeconds),
                ],
            }),
        ],
        Transitions =
        [
            new AnimationTransition(null, "Shown", AnimationCondition.Trigger("Show")),
            new AnimationTransition(null, "Gone", AnimationCondition.Trigger("Hide")),
        ],
    };

    /// <summary>Lights one bulb after another, as the start does.</summary>
    private static readonly AnimationController Waiting = new()
    {
        States =
        [
            new AnimationState("Waiting", new AnimationClip("Waiting", BulbStepSeconds * (BulbCount + 1))
            {
                Loops = true,
                Tracks = [.. Enumerable.Range(0, BulbCount).Select(bulb => new AnimationTrack($"Bulb {bulb}", AnimatedProperty.Alpha, BulbCurve(bulb)))],
            }),
        ],
    };

    /// <summary>A title, a text and up to three buttons.</summary>
    public static PDLXDialog BuildDefault() => Build(static _ => { });

    /// <summary>Asks to wait; the bulbs show that the game has not stopped.</summary>
    public static PDLXDialog BuildWait() => Build(AddBulbs);

    private static PDLXDialog Build(Action<SceneObject> addContent)
    {
        var root = SceneObject.CreateUi("Dialog");
        root.Rect.Stretch();
        // The group's alpha is what Motion fades, which takes the background and the panel along
        // together.
        root.AddComponent<CanvasGroup>();
        var background = SceneObject.CreateUi("Background", root);
        background.Rect.Stretch();
        background.AddComponent(new Image { Color = Palette.Night.WithAlpha(BackgroundAlpha) });

        var panel = BuildPanel(root);
        var title = BuildHeader(panel);
        var message = SceneObject.CreateUi("Message", panel).AddComponent(new Label
        {
            Style = Lettering.Body with { Size = 20f }, Color = Palette.Chalk, IsHitTarget = false,
        });
        addContent(panel);

        var buttons = SceneObject.CreateUi("Buttons", panel);
        buttons.AddComponent(new HorizontalGroup { Spacing = 12f, ChildAlignment = Alignment.MiddleCenter, Padding = new Padding(5, 5, 8, 0) });
        var close = LeanButton.CreateIcon(panel, "Close", GameIcons.Find("cross"), ButtonColors.Default, 42f);
        // The panel's vertical group would otherwise stack the close button as one more row; out
        // of the layout, it can be pinned to the upper right corner.
        close.GetComponent<LayoutElement>()!.IgnoresLayout = true;
        close.Rect.Place(Vector2.One, new Vector2(-20f, -24f), new Vector2(46f, 42f));
        // The background covers the whole dialog and becomes a button itself, but is no tab stop,
        // so keyboard focus passes it by. Unscaled time lets the dialog move even while the game's
        // time is slowed or stopped.
        return root.AddComponent(new PDLXDialog
        {
            MessageTextbox = message,
            TitleTextbox = title,
            Button = AddButton("Default", ButtonColors.Default),
            TaggedButtons = [new("<green>", AddButton("Green", ButtonColors.Go))],
            CancelButton = Template(close),
            DarkBackground = background.AddComponent(new Button { IsTabStop = false }),
            Animator = root.AddComponent(new Animator { Controller = Motion, UsesUnscaledTime = true }),
        });

        // Two fill the row, three share it.
        Button AddButton(string name, ButtonColors colors)
        {
            var button = LeanButton.Create(buttons, name, colors);
            button.GetComponent<LayoutElement>()!.PreferredWidth = ButtonWidth;
            return Template(button);
        }
    }

    private static SceneObject BuildPanel(SceneObject root)
    {
        var panel = SceneObject.CreateUi(PanelName, root);
        // Only the width is fixed. The height starts at 0 and the size fitter sets it from the
        // stacked children, so a longer message makes a taller panel.
        panel.Rect.SizeDelta = new Vector2(Width, 0f);
        panel.AddComponent(new VerticalGroup { Padding = new Padding(32, 32, 34, 32), Spacing = 20f, ExpandsWidth = true });
        panel.AddComponent(new SizeFitter { VerticalFit = FitMode.PreferredSize });

        // The plates are made before any text so that they are drawn behind it, and in this order
        // among themselves. Face covers all of Crown but the top 4 units, which remain as an amber
        // edge; the shadow is shifted down by 14.
        AddPlate("Shadow", new Image { Sprite = Plates.Shadow, Color = Color.Black.WithAlpha(0.6f), IsHitTarget = false }).Stretch(bottom: -14f, top: 14f);
        var crown = AddPlate("Crown", new Image { Sprite = Plates.Panel, Color = Palette.Amber });
        (crown.AnchorMin, crown.AnchorMax, crown.Pivot, crown.SizeDelta) = (Vector2.UnitY, Vector2.One, new Vector2(0.5f, 1f), new Vector2(0f, 32f));
        AddPlate("Face", new Image { Sprite = Plates.Panel, Gradient = new Gradient(Palette.Panel, Color.FromHex(0x26222C)) }).Stretch(top: CrownHeight);
        return panel;

        RectTransform AddPlate(string name, Image image)
        {
            var plate = SceneObject.CreateUi(name, panel);
            // Without this the vertical group would give each plate a row of its own instead of
            // letting it span the panel.
            plate.AddComponent(new LayoutElement { IgnoresLayout = true });
            return plate.AddComponent(image).Rect;
        }
    }

    /// <summary>The title behind three bars.</summary>
    private static Label BuildHeader(SceneObject panel)
    {
        var header = SceneObject.CreateUi("Header", panel);
        header.AddComponent(new LayoutElement { PreferredHeight = 40f });
        var bars = TitleBars.Create(header, 28f);
        bars.Rect.Place(new Vector2(0f, 0.5f), new Vector2(4f, 0f), bars.Rect.Size);

        // A long title stays on one line and shrinks, down to size 20 at the least.
        var title = SceneObject.CreateUi("Title", header).AddComponent(new Label
        {
            Style = Lettering.Title with { AutoSize = (20f, Lettering.Title.Size), Wraps = false, Vertical = Engine.Text.VerticalAlignment.Middle },
            Color = Palette.Chalk,
            IsHitTarget = false,
        });
        // Keeps the title clear of the bars on the left and of the close button on the right.
        title.Rect.Stretch(left: 41f, right: 48f);
        return title;
    }

    private static void AddBulbs(SceneObject panel)
    {
        var row = SceneObject.CreateUi("Bulbs", panel);
        row.AddComponent(new HorizontalGroup { Spacing = 12f, Padding = new Padding(0, 0, 8, 0) });
        // The animator sits on the row because the tracks of Waiting look for the bulbs as its
        // direct children.
        row.AddComponent(new Animator { Controller = Waiting, UsesUnscaledTime = true });
        for (var i = 0; i < BulbCount; i++)
        {
            // Has to match the track paths in Waiting, which count from 0 as well.
            var bulb = SceneObject.CreateUi($"Bulb {i}", row);
            bulb.AddComponent(new Image { Sprite = Plates.Disc, Color = Palette.SignalAmber, IsHitTarget = false });
            bulb.AddComponent(new LayoutElement { PreferredWidth = 16f, PreferredHeight = 16f });
        }
    }

    private static AnimationCurve BulbCurve(int bulb)
    {
        const float Off = 0.25f;
        // Each bulb starts to dim just as the next begins to light. The last, bulb 4, starts at
        // 0.72 s, is fully lit from 0.76 to 0.9 and is dim again at 1.02, before the loop of 6 ×
        // 0.18 = 1.08 s starts over.
        var on = bulb * BulbStepSeconds;
        return AnimationCurve.Linear((on, Off), (on + 0.04f, 1f), (on + BulbStepSeconds, 1f), (on + BulbStepSeconds + 0.12f, Off));
    }

    private static Button Template(Button button)
    {
        // The default, green and close buttons all pass through here, so a newly built dialog
        // shows none of them until other code activates or copies them.
        button.SceneObject.IsActive = false;
        return button;
    }
}
