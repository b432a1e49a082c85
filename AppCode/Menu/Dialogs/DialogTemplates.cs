/*
 * Builds the object trees of the message dialogs. BuildDefault and BuildWait share Build, which
 * lays out the frame and the message text, lets the caller add content below, and hands the parts
 * to a PDLXDialog. The buttons made here are only hidden templates: PDLXDialog copies one for each
 * button of a message and shows the copy. The wait dialog adds a row of bulbs, whose names tie
 * them to the tracks of the shared animation.
 */
using Engine.UI.Animation;
using Engine.UI.Controls;
using Engine.UI.Layout;
using Lattix.MessageQueue;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Screens;

namespace PDLX.Menu.Dialogs;

/// <summary>The looks of the game's messages, by their styles.</summary>
public static class DialogTemplates
{
    private const float ButtonWidth = 257f;
    private const float ButtonHeight = 60f;

    private const int BulbCount = 5;
    private const float BulbSize = 16f;
    /// <summary>
    /// Also the delay from one bulb to the next. The loop lasts one step longer than there are
    /// bulbs, 0.18 * 6 = 1.08 seconds, so the last bulb, lit from 0.72 and dimmed again at 1.02,
    /// finishes before the start.
    /// </summary>
    private const float BulbSeconds = 0.18f;
    private const float BulbOff = 0.25f;

    /// <summary>Lights one bulb after another, as before a race.</summary>
    private static readonly AnimationController Waiting = new()
    {
        States =
        [
            new AnimationState(
                "Waiting",
                new AnimationClip("Waiting", BulbSeconds * (BulbCount + 1))
                {
                    Loops = true,
                    Tracks =
                    [
                        .. Enumerable
                            .Range(0, BulbCount)
                            .Select(bulb => new AnimationTrack(BulbName(bulb), AnimatedProperty.Alpha, BulbCurve(bulb))),
                    ],
                }
            ),
        ],
    };

    /// <summary>A title, a text and up to three buttons.</summary>
    public static SceneObject BuildDefault() => Build(static _ => { });

    /// <summary>Asks to wait; the bulbs show that the game goes on.</summary>
    public static SceneObject BuildWait() => Build(AddBulbs);

    /// <summary>
    /// PDLXDialog cuts "&lt;green&gt;" off the text and uses it to pick the Confirm look, so the
    /// label reads "Sign In".
    /// </summary>
    public static void SampleQuestion(ScreenStage stage) =>
        stage.Messages.QueueMessage(
            "Signing in keeps your cars when you change your device.",
            "Save your progress?",
            null,
            "<green>Sign In",
            "Later"
        );

    public static void SampleWait(ScreenStage stage) =>
        stage.Messages.QueueMessage(
            stage.Resolve<IWaitMessageHandler>().CreateWaitMessage("Looking for an opponent…", "Please wait", cancelable: true)
        );

    private static SceneObject Build(Action<SceneObject> addContent)
    {
        var page = SceneObject.CreateUi("Dialog");
        page.Rect.Stretch();
        var frame = page.AddDialog("Dialog");
        var message = frame.Content.Cell().AddText("", Lettering.Body with { Size = 20f });
        // Added after the message, so that it follows the text in the column.
        addContent(frame.Content);
        page.AddComponent(
            new PDLXDialog
            {
                MessageTextbox = message,
                TitleTextbox = frame.Title,
                Button = AddButtonTemplate(frame, ButtonStyle.Default),
                TaggedButtons = [new("<green>", AddButtonTemplate(frame, ButtonStyle.Confirm))],
                CancelButton = AsTemplate(frame.CloseButton),
                DarkBackground = frame.Background,
                Animator = frame.Animator,
            }
        );

        return page;
    }

    /// <summary>Two fill the row, three share it.</summary>
    internal static Button AddButtonTemplate(DialogFrame frame, ButtonStyle style)
    {
        var place = frame.Buttons.Cell(ButtonWidth, ButtonHeight);
        // With no minimum width the row can squeeze the cells below 257 when a third button joins.
        place.GetComponent<LayoutElement>()!.MinWidth = 0f;
        return AsTemplate(place.AddButton("", style));
    }

    internal static Button AsTemplate(GameButton button)
    {
        // The template stays hidden for good; PDLXDialog.AddButton activates only the copy it
        // makes.
        button.SceneObject.IsActive = false;
        return button.Button;
    }

    private static void AddBulbs(SceneObject column)
    {
        var row = column.Cell(height: BulbSize + 8f).StackAcross(12f);
        // Unscaled time keeps the bulbs running while the game's time is slowed or stopped.
        row.AddComponent(new Animator { Controller = Waiting, UsesUnscaledTime = true });
        for (var i = 0; i < BulbCount; i++)
        {
            var bulb = row.Cell(BulbSize, BulbSize);
            // The animation's tracks look for this name, so both sides must take it from BulbName.
            bulb.Name = BulbName(i);
            bulb.AddPicture(Shapes.Disc, Palette.SignalAmber);
        }
    }

    private static string BulbName(int bulb) => $"Bulb {bulb}";

    private static AnimationCurve BulbCurve(int bulb)
    {
        var on = bulb * BulbSeconds;
        // Each pair is a time and an alpha. Bulb 1 starts at 0.18, is fully lit from 0.22 to 0.36
        // and is back at 0.25 by 0.48, so it fades while bulb 2, starting at 0.36, lights up.
        return AnimationCurve.Linear((on, BulbOff), (on + 0.04f, 1f), (on + BulbSeconds, 1f), (on + BulbSeconds + 0.12f, BulbOff));
    }
}
