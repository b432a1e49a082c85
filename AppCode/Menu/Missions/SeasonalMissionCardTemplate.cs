/*
 * Builds the card's scene objects and wires them to a SeasonalMissionCard. Add fills any place it
 * is given, Build wraps it in a 280 by 280 page of its own, and Sample opens a card for a mission
 * at half its required progress. The mission texts start empty because the card fills them in
 * Initialize.
 */
using Engine.Text;
using Engine.UI.Layout;
using PDLX.GameData;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Menu.Widgets;
using PDLX.Missions;
using PDLX.Screens;

namespace PDLX.Menu.Missions;

/// <summary>The upright layout of a seasonal mission: task, progress and rewards above the claim button.</summary>
internal static class SeasonalMissionCardTemplate
{
    public const string Address = "Home/SeasonCard";

    private const float Margin = 24f;

    public static SceneObject Build() => ScreenEntry.Alone(static page => Add(page.Inside(Edge.Center, 280f, 280f)));

    public static void Sample(ScreenStage stage)
    {
        // First throws if the configuration holds no seasonal mission.
        var mission = stage.Resolve<AppConfiguration>().Missions.First(static mission => mission.MissionType == MissionType.Seasonal);
        stage.Open<SeasonalMissionCard>().Initialize(new MissionInstance(mission) { Progress = mission.RequiredProgress / 2 });
    }

    public static SeasonalMissionCard Add(SceneObject place)
    {
        place.AddSurface(Surfaces.Panel(Palette.Amber), leans: false);
        var completed = place.Fill().AddSurface(Surfaces.Frame(Palette.GoLine), leans: false);
        // The frame spans the whole card, so it must let pointer hits through to the controls it
        // covers.
        completed.IsHitTarget = false;

        // The strips are measured from the bottom: claim button 24 to 72, rewards 80 to 128, bar
        // 134 to 146, numbers 152 to 176, title 184 to 256. That leaves the margin of 24 at the
        // top of a 280 card.
        var numbers = place.Strip(152f, 24f, Margin, Margin).StackAcross(5f, Alignment.MiddleCenter);
        // Cells line up in the order of their creation: progress, slash, then the maximum inside
        // the initializer below. Creating them in another order would scramble a text such as 3 /
        // 10.
        var progress = numbers.Cell().AddText("", Lettering.Value, Palette.Amber);
        numbers.Cell().AddText("/", Lettering.Value, Palette.Steel);
        var claim = place.Strip(Margin, 48f, Margin, Margin).AddButton("Claim", ButtonStyle.Confirm);
        var card = place.AddComponent(
            new SeasonalMissionCard
            {
                MissionTitleText = place.Strip(184f, 72f, Margin, Margin).AddText("", Lettering.Value, null, HorizontalAlignment.Center),
                ProgressText = progress,
                ProgressMaxText = numbers.Cell().AddText("", Lettering.Value, Palette.Steel),
                RewardsText = place.Strip(80f, 48f, Margin, Margin).AddText("", Lettering.Body, Palette.Steel, HorizontalAlignment.Center),
                ProgressBar = place.Strip(134f, 12f, Margin, Margin).AddProgressBar().Fill,
                CompletedOverlay = completed.SceneObject,
                ClaimedBadge = place.Inside(Edge.TopLeft, 20f, 20f, 10f, 12f).AddIcon("check", Palette.GoLine).SceneObject,
                ClaimButton = claim.Button,
                BadgeView = place.AddBadge(static at => at.SeasonMissionComplete),
            }
        );
        claim.Clicked.Bind(card.ClaimReward);
        return card;
    }
}
