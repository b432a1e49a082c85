using System.Globalization;
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.Saving;

namespace PDLX.Menu.Teams.Challenge;

/// <summary>The next reward of the team challenge, and how far the team is on the way to it.</summary>
public class TeamChallengeRewardView : Component, IInjectOnLoad
{
    public required Image InProgress { get; init; }

    public required Label RewardTitle { get; init; }

    public required Label ProgressPoints { get; init; }

    public required Label RewardLevel { get; init; }

    public string PointsFormat { get; init; } = "{0}/{1}";

    public string RewardLevelFormat { get; init; } = "{0}";

    /// <summary>How many entries of the reward are named; below 1 for all.</summary>
    public int MaxRewards { get; init; }

    public string RewardSeparator { get; init; } = "\n";

    [InjectedProperty]
    private RewardDataContext RewardDataContext { get; set; } = null!;

    /// <summary>From 0 to 1, also when no points are needed.</summary>
    public static float ShareOf(int points, int maxPoints) => points >= maxPoints ? 1f : (float)points / maxPoints;

    public void DisplayPrize(int points, int maxPoints, int level, RewardData rewardData)
    {
        InProgress.SceneObject.IsActive = points > 0;
        InProgress.FillAmount = ShareOf(points, maxPoints);
        ProgressPoints.SceneObject.IsActive = points < maxPoints;
        ProgressPoints.Text = string.Format(CultureInfo.CurrentCulture, PointsFormat, points, maxPoints);
        RewardLevel.Text = string.Format(CultureInfo.CurrentCulture, RewardLevelFormat, level);
        DisplayRewards(rewardData, RewardDataContext);
    }

    public virtual void DisplayRewards(RewardData rewardData, RewardDataContext context)
    {
        var named = rewardData.Take(MaxRewards < 1 ? rewardData.Count : MaxRewards);
        RewardTitle.Text = string.Join(RewardSeparator, named.Select(entry => entry.GetDisplayString(context, includeQuantity: true)));
    }
}
