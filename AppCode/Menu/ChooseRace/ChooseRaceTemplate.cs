/*
 * Builds the scene objects of the race choice and the motion of its cards. Build makes a stretched
 * page and passes it to Add, which lays out the header, the row, the note and the reroll button,
 * and hands them to a ChooseRaceDialog together with a card template from AddCard. The cards share
 * one animation controller, in which a card waits according to its index, then fades in and calls
 * back to be filled. Activating the page is what sets the dialog going.
 */
using Engine.Text;
using Engine.UI;
using Engine.UI.Animation;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Kit.Sounds;
using PDLX.RaceEvents;
using PDLX.Screens;
using PDLX.Tips;

namespace PDLX.Menu.ChooseRace;

/// <summary>The race choice: a row of event cards over the darkened home page.</summary>
internal static class ChooseRaceTemplate
{
    public const string Address = "Menu/ChooseRace";

    /// <summary>
    /// The animation tracks find their target by this name, so AddCard has to give it to the object
    /// that fades and moves.
    /// </summary>
    private const string Face = "Face";
    private const float CardStepSeconds = 0.04f;
    private const float CardSeconds = 0.22f;
    private const float CardWay = 32f;
    private const float RestingFrameAlpha = 0.3f;

    /// <summary>
    /// One controller serves all the cards; what sets them apart is the Index parameter of each
    /// card's own animator.
    /// </summary>
    private static readonly AnimationController CardMotion = CreateCardMotion();

    public static SceneObject Build()
    {
        var page = SceneObject.CreateUi("Choose race");
        page.Rect.Stretch();
        return Add(page);
    }

    public static void Sample(ScreenStage stage)
    {
        // The dialog asks for this tip whenever it opens, so it is marked as seen first to keep it
        // out of the sample.
        stage.Resolve<TipsService>().MarkTipSeen(TipIds.FirstTimeOnPlayModeScreen);
        stage.Open();
    }

    /// <param name="page">The whole window.</param>
    /// <returns>The page, which opens when it is activated.</returns>
    public static SceneObject Add(SceneObject page)
    {
        page.Name = "Choose race";
        // Comes before the dialog is added, so that its OnEnabled, which fills the cards and takes
        // the focus, waits until the page is opened.
        page.IsActive = false;
        page.AddComponent(new Image { Color = PopupTemplates.MenuPageScrim });
        var (_, back) = page.AddMenuPageHeader("Choose a race");
        // The price on the button is a constant, while the dialog checks the balance against
        // Pool.GetRerollCost, so the two have to be kept in step.
        var reroll = page.At(Edge.Bottom, .398f, .869f, .203f, .081f).FollowIn(3).AddButton("Reroll", icon: "reroll").WithPrice("dice", 1);

        // The dialog chooses the sound by whether the reroll succeeds.
        reroll.Sounding(ButtonClickSound.ButtonSoundType.Silent);

        var row = page.At(Edge.Center, .059f, .139f, .882f, .689f).StackAcross(14f, Alignment.MiddleCenter);
        var note = page.At(Edge.Center, .15f, .42f, .7f, .12f)
            .AddText(
                "No race is open to this car right now.\nTry another car, or come back later.",
                Lettering.Body with
                {
                    Size = 22f,
                },
                Palette.Steel,
                HorizontalAlignment.Center
            );
        var dialog = page.AddComponent(
            new ChooseRaceDialog
            {
                EventCardTemplate = AddCard(row),
                RerollButton = reroll,
                NoOffersNote = note.SceneObject,
            }
        );
        back.Clicked.Bind(dialog.Close);
        reroll.Clicked.Bind(dialog.Reroll);
        return page;
    }

    /// <summary>
    /// Makes the card that the dialog copies; the copies go under the same row, so its stack
    /// arranges them.
    /// </summary>
    private static RaceEventCard AddCard(SceneObject row)
    {
        var place = row.At(Edge.Center, .357f, .139f, .286f, .689f);
        // At gives the card its measure, and the LayoutElement below passes it on as the preferred
        // size, since the row's stack decides where each card stands.
        var size = Placement.WindowArea(place.Rect).Size;
        place.Name = "Event";
        place.IsActive = false;
        place.AddComponent(new LayoutElement { PreferredWidth = size.X, PreferredHeight = size.Y });

        // The face is a child of the place, so it can fade and shift while the place keeps its
        // slot in the row.
        var face = place.Fill();
        face.Name = Face;
        // The GroupAlpha tracks of the card motion act on this group.
        face.AddComponent<CanvasGroup>();
        var card = face.AddEventCard(Palette.Ash);
        var background = face.Line(.149f, .236f, 0f)
            .AddComponent(new Image { LeanDegrees = BasicTemplates.LeanDegrees, IsHitTarget = false });
        var frame = face.Fill();
        // The frame spans the whole face, so it lets hits through; otherwise it could take clicks
        // meant for the buttons.
        frame.AddComponent(new CanvasGroup { Alpha = RestingFrameAlpha, BlocksHits = false });
        var head = face.Line(.172f, .042f, 26f);
        var rewards = AddRewardBand(face.Line(.531f, .092f));
        // The texts start empty and the pictures unset, because RaceEventCard.Fill supplies them
        // for each offer. The reward template lies inside the band, so hiding the band hides the
        // rewards with it. The animator uses unscaled time, so the cards still appear when the
        // time scale is zero.
        return place.AddComponent(
            new RaceEventCard
            {
                Card = card,
                Background = background,
                FrameImage = frame.Fill().AddSurface(Surfaces.Outline(Palette.Seam), leans: true),
                RarityImage = head.Inside(Edge.Left, 96f, 28f).AddPicture(null),
                TipButton = head.Inside(Edge.Right, 32f, 32f).AddTipButton(),
                Title = face.Line(.366f, .061f, 24f).AddText("", Lettering.Title with { AutoSize = (18f, 34f), Wraps = false }),
                Description = AddDescription(face.Line(.431f, .092f, 24f)),
                RewardsBackground = rewards,
                RewardTemplate = rewards.SceneObject.AddRewardCarousel(),
                CostText = face.Line(.636f, .05f).AddText("", Lettering.Body with { Size = 17f, Weight = FontWeight.Bold, Wraps = false }),
                RaceButton = face.Line(.722f, .078f).AddButton("Race"),
                Animator = place.AddComponent(new Animator { Controller = CardMotion, UsesUnscaledTime = true }),
            }
        );
    }

    private static Label AddDescription(SceneObject place)
    {
        var text = place.AddText("", Lettering.Body with { AutoSize = (13f, 16f) }, Palette.Steel);
        // Starts the text at the top of its area, so that short and long descriptions begin at the
        // same height on neighbouring cards.
        text.Style = text.Style with { Vertical = VerticalAlignment.Top };
        return text;
    }

    /// <summary>A bright left edge that fades out to the right, to be tinted with the event's colour.</summary>
    private static Image AddRewardBand(SceneObject place) =>
        place.AddComponent(
            new Image
            {
                Gradient = new Gradient(
                    new GradientStop(0f, Color.White),
                    new GradientStop(0.01f, Color.White),
                    new GradientStop(0.011f, Color.White.WithAlpha(0.22f)),
                    new GradientStop(1f, Color.White.WithAlpha(0f))
                ),
                IsGradientVertical = false,
                LeanDegrees = BasicTemplates.LeanDegrees,
                IsHitTarget = false,
            }
        );

    /// <summary>A card waits unseen for its turn, is filled, and rises into its place.</summary>
    private static AnimationController CreateCardMotion()
    {
        // Used by the hidden state and by every waiting state, so the face stays invisible until
        // the Shown clip begins.
        AnimationTrack[] unseen = [AnimationTrack.Hold(Face, AnimatedProperty.GroupAlpha, 0f)];
        // Each index below PoolSize gets a waiting state and a transition into it; a card with a
        // higher index would match none and stay unseen. Index 0 waits 0.04 s and index 2 waits (2
        // + 1) * 0.04 = 0.12 s, so the latter has fully appeared after 0.34 s. The transitions
        // into waiting name no source state, so a card already on show can start over after a
        // reroll.
        var turns = Enumerable.Range(0, RaceEventPoolSaveDataManager.PoolSize).ToArray();
        return new AnimationController
        {
            States =
            [
                new AnimationState("Hidden", new AnimationClip("Hidden", 0f) { Tracks = unseen }),
                .. turns.Select(turn => new AnimationState(
                    $"Waiting {turn}",
                    new AnimationClip("Waiting", (turn + 1) * CardStepSeconds) { Tracks = unseen }
                )),
                new AnimationState(
                    "Shown",
                    new AnimationClip("Shown", CardSeconds)
                    {
                        Tracks =
                        [
                            AnimationTrack.EaseOut(Face, AnimatedProperty.GroupAlpha, 0f, 1f, CardSeconds),
                            AnimationTrack.EaseOut(Face, AnimatedProperty.ShownY, -CardWay, 0f, CardSeconds),
                        ],
                        Events = [new AnimationEvent(0f, nameof(RaceEventCard.ReadyToShow))],
                    }
                )
                {
                    // The clip raises this event at time 0, while the face still has alpha 0, so
                    // the old content is replaced unseen. Both places use nameof, so renaming the
                    // method keeps them in step.
                    ExpectedEvents = [nameof(RaceEventCard.ReadyToShow)],
                },
            ],
            Transitions =
            [
                .. turns.Select(static turn => new AnimationTransition(
                    null,
                    $"Waiting {turn}",
                    AnimationCondition.Trigger(RaceEventCard.Appear),
                    AnimationCondition.Is(RaceEventCard.Index, turn)
                )),
                .. turns.Select(static turn => new AnimationTransition($"Waiting {turn}", "Shown")),
            ],
        };
    }
}
