/*
 * Builds the inactive MissionBar that the mission screens copy for their boards. Add lays out the
 * parts under a details object, which MissionBar can hide as a whole, and keeps the empty text
 * outside it. The claim button is made before the bar, which needs it, and its click is bound
 * afterwards, once there is a bar to call.
 */
using Engine.Text;
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Sounds;
using PDLX.Menu.Balances;
using PDLX.Tips;

namespace PDLX.Menu.Missions;

/// <summary>A lean row with a progress ring, the task over its rewards, and a button at the end.</summary>
internal static class MissionBarTemplate
{
    public const float Width = 484f;
    public const float Height = 84f;

    /// <summary>
    /// Clears the ring, which ends at 24 + 62 = 86.
    /// </summary>
    private const float TextLeft = 100f;
    /// <summary>
    /// Clears the claim button, which takes 22 + 116 = 138 from the right. A bar of 484 leaves 484
    /// - 100 - 146 = 238 for the title and rewards.
    /// </summary>
    private const float TextRight = 146f;

    /// <returns>An inactive bar to copy.</returns>
    public static MissionBar Add(SceneObject grid, float width)
    {
        var place = grid.Cell(width, Height);
        place.IsActive = false;
        var row = place.AddListRow();
        var details = place.Fill();

        var ring = details.Inside(Edge.Left, 62f, 62f, 24f);
        // This ring stays as the track, while the amber one made below shows the progress over it.
        AddRing(ring, Palette.Seam);
        // The inset of 9 keeps the numbers inside the ring's stroke of 7.
        var numbers = ring.Fill(9f, 9f, 9f, 9f);
        numbers.Inside(Edge.Center, 22f, 1f, 0f, -2f).AddComponent(new Image { Color = Palette.Ash, IsHitTarget = false });

        // Silent, because ClaimReward plays its own sound for success or error. The tip button
        // takes the same right end, and MissionBar shows one of them at a time.
        var claim = details
            .Inside(Edge.Right, 116f, 48f, 22f)
            .AddButton("Claim", ButtonStyle.Confirm)
            .Sounding(ButtonClickSound.ButtonSoundType.Silent);
        var bar = place.AddComponent(
            new MissionBar
            {
                Row = row,
                Title = details
                    .Strip(42f, 38f, TextLeft, TextRight)
                    .AddText("", Lettering.Value with { Size = 17f, AutoSize = (12f, 17f) }),
                EmptyText = place.Fill(24f, 0f, 24f).AddText("", Lettering.Body, Palette.Steel, HorizontalAlignment.Center),
                ProgressCurrent = AddNumber(numbers.Fill(bottom: 21f), 17f, Palette.Chalk),
                ProgressTotal = AddNumber(numbers.Fill(3f, 2f, 3f, 25f), 13f, Palette.Steel),
                ProgressRing = AddRing(ring.Fill(), Palette.Amber),
                RewardGroup = details.Strip(10f, 32f, TextLeft, TextRight).AddRewards(17f),
                TipButton = details.Inside(Edge.Right, 40f, 40f, 22f).AddTipButton(),
                BadgeView = details.AddBadge(),
                Details = details.AddComponent<CanvasGroup>(),
                Active = numbers,
                Checkmark = ring.Fill(17f, 17f, 17f, 17f).AddIcon("check", Palette.GoLine).SceneObject,
                ClaimButton = claim.SceneObject,
            }
        );
        claim.Clicked.Bind(bar.ClaimReward);
        return bar;
    }

    private static RingGraphic AddRing(SceneObject place, Color color) =>
        place.AddComponent(
            new RingGraphic
            {
                StrokeWidth = 7f,
                EdgeFade = 0.15f,
                Color = color,
                IsHitTarget = false,
            }
        );

    /// <summary>
    /// Long numbers shrink, down to size 9, instead of wrapping inside the ring.
    /// </summary>
    private static Label AddNumber(SceneObject place, float size, Color color) =>
        place.AddText("", Lettering.Value with { Size = size, AutoSize = (9f, size), Wraps = false }, color, HorizontalAlignment.Center);
}
