/*
 * Builds the results page in code and connects it to its view. Build stacks the headline band, the
 * wipe, the figures and the controls on one canvas, and a layer added later lies in front of the
 * earlier ones. PostPlayUIView switches the headline itself, while the animator switches figures
 * and controls through StatsMotion, which finds them by layer name. The helpers for bands, plates
 * and parts hand back the components that the view and its plates hold on to. Sample opens the
 * same page with invented figures and needs no race.
 */
using Engine.Text;
using Engine.UI;
using Engine.UI.Animation;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Menu.Balances;
using PDLX.Menu.Profile;
using PDLX.SaveData;
using PDLX.Screens;
using static PDLX.Gameplay.PostPlayUI.PostPlayUIModel;

namespace PDLX.Gameplay.PostPlayUI;

/// <summary>The results: a headline, then plates and time slip on the left of the replay, and the rewards above the way on.</summary>
internal static class PostPlayTemplate
{
    public const string Address = "Race/Results";

    /// <summary>
    /// Used both as the name of the layer and as the target of the animation track, as is Stats. If
    /// the two uses differed, the animator would no longer switch the layer.
    /// </summary>
    private const string Controls = "Controls";
    private const string Stats = "Stats";
    private const float PartSize = 30f;

    /// <summary>In front of the race's HUD, and behind dialogs.</summary>
    private const int SortOrder = 10;

    /// <summary>
    /// Neither transition names a source state, so the two parameters alone decide. Until Visible
    /// is set the page stays in Hidden; after that StatsVisible chooses Stats when true and Replay
    /// when false. No transition leads back to Hidden.
    /// </summary>
    private static readonly AnimationController StatsMotion = new()
    {
        States =
        [
            ShowParts("Hidden", controls: false, stats: false),
            ShowParts("Stats", controls: true, stats: true),
            ShowParts("Replay", controls: true, stats: false),
        ],
        Transitions =
        [
            new AnimationTransition(
                null,
                "Stats",
                AnimationCondition.Is(PostPlayUIView.Visible),
                AnimationCondition.Is(PostPlayUIView.StatsVisible)
            ),
            new AnimationTransition(
                null,
                "Replay",
                AnimationCondition.Is(PostPlayUIView.Visible),
                AnimationCondition.Is(PostPlayUIView.StatsVisible, false)
            ),
        ],
    };

    /// <summary>
    /// Returns the page with its view attached. The parts are made first because the view's
    /// properties are required and can only be set while it is constructed.
    /// </summary>
    public static SceneObject Build()
    {
        var page = SceneObject.CreateUi("Results");
        page.AddComponent(new Canvas { SortOrder = SortOrder });
        var (winLoss, headline, time) = AddWinLoss(page);

        // The wipe lies behind the figures and buttons, so that they stay readable and pressable while the replay loops.
        var wipe = Wipe.AddTo(page.Fill());
        // Stays out of the way until the view asks for a wipe. Being added after the headline, it
        // covers that layer too, so the step can change unseen.
        wipe.SceneObject.IsActive = false;

        var stats = AddLayer(page, Stats);
        // Darkens the left 56 percent and fades to clear towards the right, so the figures stand
        // out while the rest of the replay stays bright.
        AddGradient(
            stats.At(Edge.TopLeft, 0f, 0f, .56f, 1f),
            new Gradient(Palette.Night.WithAlpha(0.8f), Palette.Night.WithAlpha(0f)),
            isVertical: false
        );
        // The rows take the order of SlipLine.All. Both places that fill a slip pair rows with
        // that list by position, so another order here would print figures under the wrong names.
        var names = SlipLine.All.Select(static line => line.Name).ToArray();
        // The table is as wide as both plates above it: the right plate ends at .23 + .188 = .418,
        // and so does the table at .034 + .384. The solo slip starts at the same corner, so the
        // two must not show together; PostPlayUIView.ShowStats turns on one of them.
        var table = stats.At(Edge.TopLeft, .034f, .211f, .384f, .628f).AddTimeSlip(names);
        var soloSlip = stats.At(Edge.TopLeft, .034f, .211f, .26f, .628f).AddTimeSlip(names, isSolo: true);
        var left = AddPlate(stats.At(Edge.TopLeft, .034f, .033f, .188f, .156f).FollowIn(0), soloSlip);
        // No slip of its own, since the opponent's figures stand in the shared table.
        var right = AddPlate(stats.At(Edge.TopLeft, .23f, .033f, .188f, .156f).FollowIn(1), null);

        var controls = AddLayer(page, Controls);
        // Belongs to the controls and not to the figures that it hides; otherwise it would vanish
        // with them and the player could not bring them back.
        var statsButton = controls.At(Edge.BottomLeft, .038f, .883f, .117f, .072f).FollowIn(0).AddButton("Stats", ButtonStyle.Outline);
        var rewards = AddRewardPlate(controls.At(Edge.BottomRight, .45f, .774f, .519f, .066f).FollowIn(1));
        var next = controls.At(Edge.BottomRight, .759f, .875f, .211f, .089f).FollowIn(2).AddButton("Continue", ButtonStyle.Race);

        // The animator sits on the page itself, the parent of the layers that its tracks name. It
        // runs on unscaled time, so slowed game time does not slow it, and it keeps its state and
        // parameters if the page is switched off and on.
        var view = page.AddComponent(
            new PostPlayUIView
            {
                WinLossStep = winLoss,
                Headline = headline,
                TimeText = time,
                LeftPlayer = left,
                RightPlayer = right,
                TwoPlayerStats = table.SceneObject.AddComponent(new PostPlayTwoPlayerStatsUI { Slip = table }),
                Rewards = rewards,
                Wipe = wipe.SceneObject.AddComponent(new ReplayTransitionWipe { Wipe = wipe }),
                StatsAnimator = page.AddComponent(
                    new Animator
                    {
                        Controller = StatsMotion,
                        UsesUnscaledTime = true,
                        KeepsStateWhenDisabled = true,
                    }
                ),
            }
        );
        // Bound last, because both handlers are methods of the view.
        statsButton.Clicked.Bind(view.ToggleStats);
        next.Clicked.Bind(view.SkipReplay);
        return page;
    }

    /// <summary>
    /// Fills the view directly, without the model's steps. It has to set Visible itself, which in a
    /// race happens only when a wipe has ended; otherwise the figures and buttons would stay
    /// hidden.
    /// </summary>
    public static void Sample(ScreenStage stage)
    {
        var parts = stage.Resolve<AppConfiguration>().Inventory;
        var winner = new StatsPlayerInfo
        {
            Winner = true,
            Name = "Mila Torque",
            Level = 12,
            TeamName = "Midnight Wrenches",
            ReactionTime = 0.087f,
            TimeTo60Feet = 0.982f,
            TimeTo330Feet = 2.711f,
            TimeToEighthMile = 4.102f,
            ElapsedTime = 5.281f,
            SpeedEighthMileMetersPerSecond = 76.5f,
            FinishTrapSpeedMetersPerSecond = 101.2f,
            Engine = parts.Get<VehiclePart>("LongThunder"),
            Intake = parts.Get<VehiclePart>("TripleHat"),
            Drivetrain = parts.Get<VehiclePart>("SlamFive"),
            Electronics = parts.Get<VehiclePart>("Glowworm"),
        };
        // Copies what is not listed, such as the level, the parts and the 60 foot time, so some
        // lines are equal. The loser is quicker to 330 feet (2.698 against 2.711) and faster at
        // the finish, so better figures lie on both sides. Reaction and elapsed time still add up
        // to a defeat: 5.477 seconds against 5.368.
        var loser = winner with
        {
            Winner = false,
            Name = "WILHELMINA MOWBRAY",
            TeamName = "Thunderous Quartermasters",
            AvatarSelection = new AvatarSelection { AvatarId = "Avatar_Blue" },
            ReactionTime = 0.143f,
            TimeTo330Feet = 2.698f,
            ElapsedTime = 5.334f,
            FinishTrapSpeedMetersPerSecond = 101.5f,
        };
        var view = stage.Open<PostPlayUIView>();
        view.ShowStats(new StatsInfo(winner, loser));
        view.Rewards.RefreshRewards(new RewardData().AddCurrency(CurrencyType.Cash, 450).AddInventory("SilverCrate", 1));
        view.StatsAnimator.SetBool(PostPlayUIView.Visible, true);
    }

    /// <summary>
    /// Each state holds both layers, on or off, in a clip of no length. Setting only the layer that
    /// changes would leave the other as the previous state had it.
    /// </summary>
    private static AnimationState ShowParts(string name, bool controls, bool stats) =>
        new(
            name,
            new AnimationClip(name, 0f)
            {
                Tracks =
                [
                    AnimationTrack.Hold(Controls, AnimatedProperty.Active, controls ? 1f : 0f),
                    AnimationTrack.Hold(Stats, AnimatedProperty.Active, stats ? 1f : 0f),
                ],
            }
        );

    /// <summary>
    /// Layers start switched off. Whoever owns one turns it on: the animator, the view for the
    /// headline, or PostPlayPlayerUI for a plate's markers.
    /// </summary>
    private static SceneObject AddLayer(SceneObject page, string name)
    {
        var layer = page.Fill();
        layer.Name = name;
        layer.IsActive = false;
        return layer;
    }

    private static (SceneObject Step, Label Headline, Label Time) AddWinLoss(SceneObject page)
    {
        var step = AddLayer(page, "Win or loss");
        var band = step.At(Edge.Center, 0f, .2f, 1f, .3f).FollowIn(0);
        band.AddPicture(null, Palette.Night.WithAlpha(0.85f));
        AddGradient(band.Strip(0f, 5f), Palette.Heat, isVertical: false);

        // The outcome stays on one line at this size, also the longer text of an event with
        // several races.
        var headline = band.Fill(bottom: 56f)
            .SlideIn()
            .AddText("", Lettering.Hero with { Size = 112f, Wraps = false }, null, HorizontalAlignment.Center);
        headline.Look = Lettering.Chrome with { Shadow = Color.Black, ShadowOffset = new Vector2(0f, -4f) };
        var time = band.Strip(20f, 44f).AddText("", Lettering.Title with { Wraps = false }, Palette.Amber, HorizontalAlignment.Center);
        return (step, headline, time);
    }

    /// <summary>
    /// The plate of one driver. With a solo slip it can also show the figures of a race without an
    /// opponent; null leaves that out.
    /// </summary>
    private static PostPlayPlayerUI AddPlate(SceneObject place, TimeSlip? soloSlip)
    {
        place.Name = "Driver";
        place.AddSurface(Surfaces.NightPlate, leans: false);
        // The group dims whatever banner is loaded to 22 percent, so that name and level stay
        // readable on it.
        var banner = place.Fill(2f, 2f, 2f, 2f);
        banner.AddComponent(new CanvasGroup { Alpha = 0.22f });

        // Names may come from other players, so they are not read as rich text. A long one shrinks
        // from 18 to 11 and is then cut with an ellipsis. The text starts 74 in, clear of the
        // avatar, which ends at 12 + 52 = 64.
        var profile = place.AddComponent(
            new PlayerProfileView
            {
                Banner = banner.Fill().AddComponent(new Image { IsHitTarget = false }),
                Avatar = place.Inside(Edge.TopLeft, 52f, 52f, 12f, 12f).AddAvatar(null, Palette.Steel),
                PlayerNameText = place
                    .Strip(76f, 26f, 74f, 8f)
                    .AddText(
                        "",
                        Lettering.Value with
                        {
                            Size = 18f,
                            AutoSize = (11f, 18f),
                            Wraps = false,
                            Overflow = TextOverflow.Ellipsis,
                            IsRich = false,
                        }
                    ),
                PlayerLevelText = place.Strip(56f, 22f, 74f, 8f).AddText("", Lettering.Label, Palette.Steel),
            }
        );
        return place.AddComponent(
            new PostPlayPlayerUI
            {
                Profile = profile,
                TeamName = place
                    .Inside(Edge.BottomLeft, 80f, 38f, 13f, 6f)
                    .AddText(
                        "",
                        Lettering.Note with
                        {
                            AutoSize = (9f, 13f),
                            Overflow = TextOverflow.Ellipsis,
                            IsRich = false,
                        },
                        Palette.Steel
                    ),
                TeamLogo = place.Inside(Edge.TopRight, 24f, 24f, 12f, 40f).AddPicture(null, Color.White.WithAlpha(0f)),
                Engine = AddPart(place, 3),
                Intake = AddPart(place, 2),
                Drivetrain = AddPart(place, 1),
                Electronics = AddPart(place, 0),
                WinnerMarker = AddMarker(place, "Winner", Palette.Amber, Palette.Amber),
                DefeatMarker = AddMarker(place, "Defeat", Palette.Steel, Palette.Seam),
                StatsBlock = soloSlip,
            }
        );
    }

    /// <summary>
    /// Lies over the whole plate and takes no presses. Both markers are built switched off, and
    /// PostPlayPlayerUI.Set turns on exactly one. The negative offsets let the tag stick out over
    /// the plate's corner.
    /// </summary>
    private static SceneObject AddMarker(SceneObject plate, string text, Color tag, Color frame)
    {
        var marker = AddLayer(plate, text);
        marker.AddSurface(Surfaces.PictureFrame(frame), leans: false).IsHitTarget = false;
        marker.Inside(Edge.TopRight, 90f, 24f, -2f, -14f).AddTag(text, tag);
        return marker;
    }

    /// <summary>
    /// Counts places from the right edge, starting at 0. With a size of 30 and a gap of 4 the
    /// offsets are 11, 45, 79 and 113, so the engine at place 3 stands leftmost.
    /// </summary>
    private static PostPlayCarPartUI AddPart(SceneObject plate, int placeFromRight)
    {
        var place = plate.Inside(Edge.BottomRight, PartSize, PartSize, 11f + (placeFromRight * (PartSize + 4f)), 10f);
        place.Name = "Part";
        place.AddComponent(new Image { Color = Palette.Card, IsHitTarget = false });
        // Both pictures start transparent and SetPart leaves them alone for a missing part, so an
        // empty place shows just the card colour. The thumbnail is inset by 1, which leaves a rim
        // of the rarity colour.
        return place.AddComponent(
            new PostPlayCarPartUI
            {
                RarityBackground = place.Fill().AddComponent(new Image { Color = Color.White.WithAlpha(0f), IsHitTarget = false }),
                Thumbnail = place.Fill(1f, 1f, 1f, 1f).AddPicture(null, Color.White.WithAlpha(0f)),
            }
        );
    }

    /// <summary>The plate is as wide as the rewards, and keeps to the right.</summary>
    private static DisplayedRewardContainer AddRewardPlate(SceneObject place)
    {
        var plate = place.StackAcross(0f, Alignment.MiddleRight).Cell(height: 48f);
        var rewards = plate.AddRewards(24f, Alignment.MiddleCenter);
        // Relies on AddRewards having put its horizontal group on the plate itself. The padding
        // keeps the rewards off the surface's ends.
        plate.GetComponent<HorizontalGroup>()!.Padding = new Padding(28, 28, 0, 0);
        var surface = plate.Fill(bottom: -9f, top: -9f);
        // The surface is a child of the group that lines up the rewards. Without this it would be
        // given a place in the row instead of spanning the plate.
        surface.AddComponent(new LayoutElement { IgnoresLayout = true });
        surface.AddSurface(Surfaces.NightPlate, leans: true);
        return rewards;
    }

    private static void AddGradient(SceneObject place, Gradient gradient, bool isVertical) =>
        place.AddComponent(
            new Image
            {
                Gradient = gradient,
                IsGradientVertical = isVertical,
                IsHitTarget = false,
            }
        );
}
