/*
 * Keeps one career milestone in the save and moves along the catalogue's list by a saved index.
 * Start resumes the saved milestone or sets up the one at the index; each claim raises the index
 * and activates the next. Past the end of the list no milestone is in play.
 */
namespace PDLX.Missions.Dealing;

/// <summary>The chain of career milestones, of which one is in play at a time.</summary>
internal sealed class CareerMissions(MissionsSaveData save, MissionDatabase rules) : MissionFamily
{
    public override IEnumerable<MissionInstance> InPlay => save.CurrentCareerMilestone is { } current ? [current] : [];

    public override string RewardSourcePrefix => "Career Milestone: ";

    public void Start()
    {
        // A newly set up milestone has already been announced, so only a resumed one is activated
        // here. Otherwise listeners would hear of it twice.
        if (!InitializeCareerMilestoneIfNeeded())
            Activate(InPlay);
    }

    public void Restart()
    {
        DropAll();
        save.CareerMilestoneIndex = 0;
        InitializeCareerMilestoneIfNeeded();
    }

    public override void OnClaimed(MissionInstance instance)
    {
        // The index must move first, because the next milestone is looked up by it. With three
        // milestones, claiming the one at index 2 gives 3, finds nothing and clears the current
        // one.
        save.CareerMilestoneIndex++;
        ActivateNextCareerMilestone();
    }

    protected override void RemoveAll() => save.CurrentCareerMilestone = null;

    /// <returns>Whether a new milestone was activated.</returns>
    private bool InitializeCareerMilestoneIfNeeded()
    {
        // A saved milestone that is no longer valid is replaced by the one at the unchanged index.
        if (save.CurrentCareerMilestone?.IsValidInCollection() == true)
            return false;

        RemoveAll();
        if (save.CareerMilestoneIndex >= rules.CareerMilestones.Length)
            return false;

        ActivateNextCareerMilestone();
        return true;
    }

    private void ActivateNextCareerMilestone()
    {
        if (rules.CareerMilestones.Length == 0)
        {
            Log.W("No career milestones configured");
            return;
        }

        if (rules.CareerMilestones.ElementAtOrDefault(save.CareerMilestoneIndex) is { } mission)
        {
            Log.D($"Activating career milestone {save.CareerMilestoneIndex}: {mission.ID}");
            save.CurrentCareerMilestone = new MissionInstance(mission);
            Activate(InPlay);
        }
        else
        {
            Log.D("All career milestones completed");
            RemoveAll();
        }

        RaiseUpdated();
    }
}
