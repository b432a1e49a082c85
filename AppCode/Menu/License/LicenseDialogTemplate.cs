/*
 * Builds the licence dialog in code: a menu page, a row for the cards and one card template from
 * which EarnYourLicenseDialog makes its copies. AddCard creates the card's parts and hands them to
 * a LicenseEventCard, whose triggers drive the animation clips defined here. The clips find their
 * targets by object name, so the names given in AddCard and the paths in the tracks must agree.
 * Row and Foot place the parts so that they follow the slant of the card.
 */
using Engine.Text;
using Engine.UI;
using Engine.UI.Animation;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Kit.Sounds;
using PDLX.Ladder;
using PDLX.Menu.ChooseRace;
using PDLX.Screens;

namespace PDLX.Menu.License;

/// <summary>A row of lean cards with a bulb under each.</summary>
internal static class LicenseDialogTemplate
{
    public const string Address = "Home/License";

    private const float CardWidth = 180f;
    private const float CardHeight = 440f;
    private const string Checkmark = "Checkmark";
    private const string Glow = "Glow";
    private const float PulseSeconds = 1.6f;

    /// <summary>
    /// Idle holds the checkmark at full size, because PlayCheckmarkSlamAnimation sets its scale to
    /// zero and a completed card rests in Idle.
    /// </summary>
    private static readonly AnimationTrack CheckmarkAtRest = AnimationTrack.Hold(Checkmark, AnimatedProperty.Scale, 1f);

    /// <summary>
    /// Each clip is named after the trigger that starts it. The pulse falls from 1 to 0.55 at 0.8
    /// seconds and is back at 1 at 1.6, so the loop has no jump. The slam stays at zero until 0.4
    /// seconds, shoots up to 3.2, dips to 0.85 and rests at 1 from 0.72. Its event at 1 second
    /// calls the card's method by name, which ends the dialog's wait.
    /// </summary>
    private static readonly AnimationClip[] Clips =
    [
        new(LicenseEventCard.IdleTrigger, 0f) { Tracks = [CheckmarkAtRest] },
        new(LicenseEventCard.GlowPulseTrigger, PulseSeconds)
        {
            Loops = true,
            Tracks =
            [
                new(
                    $"{Glow}/Frame",
                    AnimatedProperty.Alpha,
                    AnimationCurve.Linear((0f, 1f), (PulseSeconds / 2f, 0.55f), (PulseSeconds, 1f))
                ),
            ],
        },
        new(LicenseEventCard.CheckmarkSlamTrigger, 1f)
        {
            // It waits for the cards to arrive, drops onto the card and settles.
            Tracks =
            [
                new(
                    Checkmark,
                    AnimatedProperty.Scale,
                    AnimationCurve.Linear((0f, 0f), (0.4f, 0f), (0.42f, 3.2f), (0.6f, 0.85f), (0.72f, 1f))
                ),
            ],
            Events = [new AnimationEvent(1f, nameof(LicenseEventCard.OnCheckmarkAnimationComplete))],
        },
    ];

    /// <summary>
    /// States and transitions are derived from the clips, so a new clip needs no further wiring.
    /// The source of each transition is null, which ties it to no particular state: a trigger can
    /// interrupt whatever is playing.
    /// </summary>
    private static readonly AnimationController CardMotion = new()
    {
        States = [.. Clips.Select(static clip => new AnimationState(clip.Name, clip))],
        Transitions = [.. Clips.Select(static clip => new AnimationTransition(null, clip.Name, AnimationCondition.Trigger(clip.Name)))],
    };

    /// <summary>
    /// Add returns the dialog inactive, and activating it is what opens it.
    /// </summary>
    public static SceneObject Build() => ScreenEntry.Alone(static page => Add(page.Fill()).IsActive = true);

    public static void Sample(ScreenStage stage)
    {
        // Two events are completed but only the first is marked as played, so the dialog opens
        // with the second win still to be stamped.
        var license = stage.Resolve<LicenseManager>();
        license.MarkCurrentEventCompleted();
        license.MarkAnimationPlayed();
        license.MarkCurrentEventCompleted();
        stage.Open();
    }

    /// <returns>The dialog, inactive.</returns>
    public static SceneObject Add(SceneObject place)
    {
        var frame = place.AddMenuPage("Earn your license");
        frame
            .Content.At(Edge.TopLeft, .025f, .115f, .7f, .05f)
            .AddText("A few runs stand between you and the big money races.", Lettering.Body with { Size = 19f }, Palette.Steel);

        var row = frame.Content.At(Edge.Center, .055f, .192f, .891f, .72f).FollowIn(0).StackAcross(12f, Alignment.UpperCenter);
        var (card, buttons) = AddCard(row.Cell(CardWidth, CardHeight));
        // The card must exist before the dialog, which requires it as its template; the buttons
        // can be bound only after both.
        var view = place.AddComponent(new EarnYourLicenseDialog { Frame = frame, CardTemplate = card });
        // The card's whole surface and its race button lead to the same handler.
        foreach (var button in buttons)
            button.Clicked.Bind(view.OnCardTapped, card);
        frame.CloseButton.Clicked.Bind(view.Close);
        return place;
    }

    private static (LicenseEventCard Card, Button[] Buttons) AddCard(SceneObject place)
    {
        place.IsActive = false;
        var surface = place.AddSurface(Surfaces.Tab, leans: true);
        place.AddComponent<ButtonClickSound>();
        var cardButton = place.AddComponent(new Button { TargetGraphic = surface, IsTabStop = false });

        // From the top, the card holds the art from 0 to 150 with the head over it at 8 to 40, the
        // name at 186 to 222, the description at 228 to 300, the reward at 306 to 358 and the race
        // button at 374 to 422, out of a height of 440.
        var art = Row(place, 0f, 150f, inset: 0f).AddSurface(Surfaces.Row, leans: true);
        var frame = place.Fill().AddSurface(Surfaces.Outline(Palette.Seam), leans: true);
        var head = Row(place, 8f, 32f, inset: 12f);
        var number = head.Inside(Edge.Left, 34f, 32f);

        // The race button is a child of the glow, so both appear together and only on the active
        // card. The pulse fades just the child named "Frame" and leaves the button at full
        // strength.
        var glow = place.Fill();
        glow.Name = Glow;
        glow.Fill().AddSurface(Surfaces.Frame(Palette.Amber), leans: true).SceneObject.Name = "Frame";
        var race = Row(glow, 374f, 48f).AddButton("Race", ButtonStyle.Race);

        var checkmark = Foot(place, 56f);
        checkmark.AddPicture(Shapes.Disc, Palette.GoLine);
        checkmark.Fill(13f, 13f, 13f, 13f).AddIcon("check", Palette.Ink);
        checkmark.Name = Checkmark;

        // The bulb hangs below the card, hence the negative offset. Its shift to the side is the
        // lean over half the card's height, 220, which puts it under the slanted bottom edge.
        var socket = place.Inside(Edge.Bottom, 38f, 38f, -Lettering.Lean * CardHeight / 2f, -76f);
        socket.Fill().AddPicture(Shapes.Disc, Palette.Seam);
        socket.Fill(1f, 1f, 1f, 1f).AddPicture(Shapes.Disc, Color.Black);
        // The halo is 84 wide around a socket of 38, so it reaches well past the bulb; it does not
        // block hits and so takes no taps from what it overlaps.
        var halo = socket.Inside(Edge.Center, 84f, 84f);
        halo.AddComponent(new CanvasGroup { Alpha = 0.4f, BlocksHits = false });

        // Initialisers run in the order written. NumberText has to stay ahead of Accents, because
        // AddTag supplies the image that Accents then fetches from the number's object.
        var card = new LicenseEventCard
        {
            NumberText = number.AddTag("", Color.White),
            NameText = Row(place, 186f, 36f).AddText("", Lettering.Display(22f) with { AutoSize = (14f, 22f), Wraps = false }),
            DescriptionText = Row(place, 228f, 72f).AddText("", Lettering.Label with { Size = 15f }, Palette.Steel),
            DisplayedRewardTemplate = Row(place, 306f, 52f).AddRewardCarousel(textSize: 22f),
            CheckmarkObject = checkmark,
            LockObject = Foot(place, 26f).AddIcon("lock", Palette.Ash).SceneObject,
            GlowObject = glow,
            CanvasGroup = place.AddComponent<CanvasGroup>(),
            Background = art,
            Frame = frame,
            Rarity = head.Inside(Edge.Right, 82f, 24f).AddPicture(null),
            Accents =
            [
                number.GetComponent<Image>()!,
                halo.Fill().AddPicture(Shapes.Light),
                socket.Fill(5f, 5f, 5f, 5f).AddPicture(Shapes.Disc),
            ],
            GrayscaleModifiers = [art.SceneObject.AddComponent<GrayscaleMaterialModifier>()],
            Animator = place.AddComponent(new Animator { Controller = CardMotion, UsesUnscaledTime = true }),
        };
        // A short description stays close under the name instead of floating in the middle of its
        // 72 high row.
        card.DescriptionText.Vertical = VerticalAlignment.Top;
        return (place.AddComponent(card), [cardButton, race.Button]);
    }

    /// <summary>A place across the card that follows its lean.</summary>
    private static SceneObject Row(SceneObject card, float top, float height, float inset = 16f)
    {
        // The shift grows with the distance of the row's middle from the card's middle. For the
        // name, at 186 with height 36, that is 220 - 186 - 18 = 16 times the lean; for the race
        // button it is 220 - 374 - 24 = -178 times, to the other side.
        var shift = Lettering.Lean * ((CardHeight / 2f) - top - (height / 2f));
        // Strip counts from the bottom, so the race button gets 440 - 374 - 48 = 18. Adding the
        // shift on one side and taking it off the other moves the row without changing its width.
        return card.Strip(CardHeight - top - height, height, inset + shift, inset - shift);
    }

    private static SceneObject Foot(SceneObject card, float size)
    {
        // 220 + 178 = 398 from the top, the middle of the race button. The button, the checkmark
        // and the lock share this spot, and LicenseEventCard.ShowState shows the one that fits the
        // state.
        const float BelowMiddle = 178f;
        return card.Inside(Edge.Center, size, size, -Lettering.Lean * BelowMiddle, -BelowMiddle);
    }
}
