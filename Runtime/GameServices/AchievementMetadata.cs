/*
 * Combines the platform's texts and points for one achievement with the player's progress, which
 * can be updated separately.
 */
namespace Lattix.GameServices;

/// <summary>An achievement of the platform and the player's progress in it.</summary>
public sealed class AchievementMetadata(string achievementID)
{
    public AchievementMetadata(AchievementDescription description, float percentComplete)
        : this(description.ID)
    {
        SetAchievementMetadata(description);
        SetAchievement(percentComplete);
        // Must follow SetAchievementMetadata, which puts the achieved text into Description.
        Description = UnachievedDescription;
    }

    public string AchievementID => achievementID;

    public string? Name { get; private set; }

    public string? Description { get; private set; }

    public string? UnachievedDescription { get; private set; }

    public int Points { get; private set; }

    /// <summary>
    /// AchievementsManager sets this before the platform has confirmed the report, so it can be
    /// true while PercentComplete is still below 100.
    /// </summary>
    public bool Completed { get; internal set; }

    /// <summary>0 to 100.</summary>
    public float PercentComplete { get; private set; }

    public void SetAchievementMetadata(AchievementDescription description)
    {
        Name = description.Title;
        Description = description.AchievedDescription;
        UnachievedDescription = description.UnachievedDescription;
        Points = description.Points;
    }

    public void SetAchievement(float percentComplete)
    {
        PercentComplete = percentComplete;
        // Derived anew each time, so a lower value also takes completion back: 100 gives true,
        // 99.5 false.
        Completed = percentComplete >= 100f;
    }
}
