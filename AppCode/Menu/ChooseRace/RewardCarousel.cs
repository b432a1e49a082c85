/*
 * Builds and drives a set of reward rows that lie on top of each other, one visible at a time.
 * AddRewardCarousel makes the inactive template; Show copies it as needed, fills the rows and
 * leaves the first one visible. For several rewards, CycleReward queues a wait and a fade on the
 * parent's action runner and then queues itself for the next row.
 */
using Engine.Text;
using Engine.UI;
using Engine.UI.Layout;
using Lattix.Actions;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.RaceEvents;

namespace PDLX.Menu.ChooseRace;

/// <summary>Shows an event's rewards in one place, one after the other.</summary>
public static class RewardCarousel
{
    private const float RewardHoldDuration = 2f;
    private const float RewardFadeDuration = 0.4f;

    /// <returns>The template of its rows.</returns>
    public static RaceEventDisplayedReward AddRewardCarousel(this SceneObject place, float textSize = 28f)
    {
        // Derived from the height of the place: a height of 50 gives an icon of 34.
        var iconSize = MathF.Round(Placement.WindowArea(place.Rect).Height * 0.68f);
        var row = place.Fill(8f, 0f, 8f).StackAcross(textSize * 0.4f, Alignment.MiddleCenter);
        row.Name = "Reward";
        row.IsActive = false;
        var dots = row.Strip(2f, 10f);
        // Keeps the dots out of the row's stack, where they would take a slot beside the icon and
        // the text.
        dots.AddComponent(new LayoutElement { IgnoresLayout = true });
        var position = dots.AddText("", Lettering.Note with { Size = 18f, Wraps = false }, Palette.Ash, HorizontalAlignment.Center);
        return row.AddComponent(
            new RaceEventDisplayedReward
            {
                Group = row.AddComponent<CanvasGroup>(),
                Icon = row.Cell(iconSize, iconSize).AddPicture(null),
                Position = position,
                Text = row.Cell().AddText("", Lettering.Value with { Size = textSize, AutoSize = (11f, textSize), Wraps = false }),
            }
        );
    }

    /// <summary>Fills the rows beside the template, and cycles through them if there are several.</summary>
    internal static void Show(RaceEventDisplayedReward template, IReadOnlyList<AbstractRaceEvent.DisplayedReward> rewards)
    {
        var parent = template.SceneObject.Parent!;
        // Ends the cycle of an earlier call, which would otherwise go on fading these rows by its
        // old list.
        parent.GetActionRunner().RemoveAllActions();
        // Inactive rows count too, so the template itself serves as a row and earlier copies are
        // reused; three rewards on a first call add two copies.
        var rows = parent.GetComponentsInChildren<RaceEventDisplayedReward>(includeInactive: true).ToList();
        while (rows.Count < rewards.Count)
            rows.Add(template.SceneObject.Copy(parent).GetComponent<RaceEventDisplayedReward>()!);

        foreach (var (index, row) in rows.Index())
        {
            row.SceneObject.IsActive = index < rewards.Count;
            // Resets every row, since the earlier cycle may have been stopped in the middle of a
            // fade.
            row.Group.Alpha = index == 0 ? 1f : 0f;
            if (index < rewards.Count)
                row.Show(rewards[index], index, rewards.Count);
        }

        // Spare rows are left out, as each would add a blank turn.
        if (rewards.Count > 1)
            CycleReward(parent, rows[..rewards.Count], 0);
    }

    private static void CycleReward(SceneObject parent, List<RaceEventDisplayedReward> rows, int current)
    {
        // Wraps around: with three rows, 2 is followed by 0.
        var next = (current + 1) % rows.Count;
        parent.AddWait(RewardHoldDuration);

        // The rows share one place, so the old one is gone before the new one shows.
        var fadeOut = new FadeAction(rows[current].Group, RewardFadeDuration, 1f, 0f).Ease(static t => Math.Min(1f, 2f * t));
        // Stays at 0 for the first half and reaches 0.5 at t = 0.75, while the old row is already
        // gone at t = 0.5, after 0.2 s.
        var fadeIn = new FadeAction(rows[next].Group, RewardFadeDuration, 0f, 1f).Ease(static t => Math.Max(0f, (2f * t) - 1f));
        parent.AddAction(fadeOut & fadeIn);
        // Queued rather than called directly, so the next round starts after the fades and the
        // calls do not nest.
        parent.AddAction(() => CycleReward(parent, rows, next));
    }
}
