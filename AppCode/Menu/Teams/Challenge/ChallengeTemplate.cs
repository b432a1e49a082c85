/*
 * Builds the challenge panel in code and wires its parts into the views that later fill them. Add
 * lays out the heading, the note for a missing challenge and the standing, which holds the clock,
 * the points, the ladder and the next reward. AddStep makes the row that TeamChallengeInfoView
 * copies for each reward, and AddNextReward makes the progress bar with its labels. No challenge
 * data is read here.
 */
using Engine.Drawing;
using Engine.Text;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Menu.Balances;

namespace PDLX.Menu.Teams.Challenge;

/// <summary>The panel of the team challenge.</summary>
internal static class ChallengeTemplate
{
    private const float Margin = 22f;

    private static readonly Sprite Panel = TeamControls.Rounded("challenge panel", Palette.Panel, Color.FromHex(0x33220F), 6f);

    public static TeamChallengeInfoView Add(SceneObject place)
    {
        place.Name = "Challenge";
        place.AddSurface(Panel, leans: false);
        place.Inside(Edge.TopLeft, 230f, 36f, Margin, 14f).AddText("Team challenge", Lettering.Display(24f));
        var none = place.Fill().AddText("No challenge right now", Lettering.Body, Palette.Steel, HorizontalAlignment.Center).SceneObject;
        var standing = place.Fill();
        // GuildChallengeInfoView later switches between these two and the spinner. Hiding both
        // first keeps them from showing through before a team is set.
        none.IsActive = false;
        standing.IsActive = false;

        standing.Inside(Edge.TopLeft, 16f, 16f, Margin, 56f).AddIcon("clock", Palette.Amber);
        var ladder = standing.Fill(Margin, 96f, Margin, 116f);
        // The right margin of 244 keeps the track clear of the reward rows, which take up 208 + 4
        // = 212 from the same side and so leave a gap of 32.
        var track = ladder.Fill(left: 10f, right: 244f);
        track.AddSurface(Surfaces.Track, leans: false);
        // The inset of 1 on each side leaves the rim of the track visible around the fill.
        // TeamChallengeInfoView sets how far it rises.
        var fill = track
            .Fill(1f, 1f, 1f, 1f)
            .AddComponent(
                new Image
                {
                    Gradient = new Gradient(Palette.SignalRed, Palette.Amber),
                    FillMethod = FillMethod.Vertical,
                    IsHitTarget = false,
                }
            );
        return place.AddComponent(
            new TeamChallengeInfoView
            {
                Loading = place.Fill().AddSpinner(),
                EventContainer = standing,
                NoEventContainer = none,
                TimeLeft = standing.Inside(Edge.TopLeft, 110f, 22f, Margin + 24f, 53f).AddPlainLine(Lettering.Label, Palette.Steel),
                Points = standing
                    .Inside(Edge.TopRight, 150f, 24f, Margin, 52f)
                    .AddPlainLine(Lettering.Value with { Size = 18f }, Palette.Amber, HorizontalAlignment.Right),
                Ladder = fill,
                StepTemplate = AddStep(ladder.Fill().StackDown(0f).Cell(height: 0f)),
                RewardDisplayer = AddNextReward(standing.Strip(18f, 56f, Margin, Margin)),
            }
        );
    }

    /// <summary>The step's mark and its reward stand on the cell's upper edge, where the fill reaches it.</summary>
    private static ChallengeStepRow AddStep(SceneObject cell)
    {
        cell.Name = "Step";
        // This cell serves only as the template for the copies, so it starts hidden.
        cell.IsActive = false;
        cell.Inside(Edge.TopLeft, 30f, 3f, 2f, -1f).AddComponent(new Image { Color = Palette.Chalk, IsHitTarget = false });
        // The row is 52 high and starts 26 above the cell, which centres it on the upper edge.
        var row = cell.Inside(Edge.TopRight, 208f, 52f, 4f, -26f);
        return cell.AddComponent(
            new ChallengeStepRow
            {
                Row = row.AddListRow(),
                Reward = row.Inside(Edge.Left, 130f, 40f, 18f).AddRewards(20f),
                Threshold = row.Inside(Edge.Right, 56f, 22f, 16f).AddPlainLine(Lettering.Label, Palette.Steel, HorizontalAlignment.Right),
                ReachedMark = row.Inside(Edge.Right, 22f, 22f, 16f).AddIcon("check", Palette.GoLine).SceneObject,
            }
        );
    }

    /// <summary>
    /// Level and title share one strip, with the title starting 80 further in. It does not wrap, so
    /// it names at most two entries of a reward: one with three shows the first two, joined by a
    /// comma.
    /// </summary>
    private static TeamChallengeRewardView AddNextReward(SceneObject place)
    {
        var bar = place.Strip(0f, 18f).AddProgressBar();
        // TeamChallengeRewardView writes to the bar's fill and text directly, so the bar component
        // itself is switched off.
        bar.IsEnabled = false;
        return place.AddComponent(
            new TeamChallengeRewardView
            {
                InProgress = bar.Fill,
                ProgressPoints = bar.Text,
                RewardLevel = place.Strip(26f, 24f).AddPlainLine(Lettering.Label, Palette.Steel),
                RewardLevelFormat = "Reward {0}",
                RewardTitle = place
                    .Strip(26f, 24f, left: 80f)
                    .AddText("", Lettering.Body with { Wraps = false }, null, HorizontalAlignment.Right),
                MaxRewards = 2,
                RewardSeparator = ", ",
            }
        );
    }
}
