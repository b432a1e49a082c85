using Engine.UI.Graphics;
using PDLX.Menu.Balances;
using PDLX.Missions;

namespace PDLX.Menu.Missions;

/// <summary>A career milestone that is still locked, with its rewards.</summary>
public sealed class UpcomingMilestone : Component
{
    public required Label Title { get; init; }

    public required DisplayedRewardContainer Rewards { get; init; }

    /// <param name="milestone">Null hides the row.</param>
    public void Show(Mission? milestone)
    {
        SceneObject.IsActive = milestone is not null;
        Title.Text = milestone?.Text ?? "";
        Rewards.RefreshRewards(milestone?.Rewards);
    }
}
