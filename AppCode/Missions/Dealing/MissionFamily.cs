namespace PDLX.Missions.Dealing;

/// <summary>The daily, seasonal or career missions of a player. Each family has its own rules for dealing.</summary>
internal abstract class MissionFamily
{
    public event Action<MissionInstance>? Activated;

    public event Action<MissionInstance>? Deactivated;

    public event Action? Updated;

    /// <summary>Completed missions included.</summary>
    public abstract IEnumerable<MissionInstance> InPlay { get; }

    /// <summary>Precedes the mission's ID in the source text of its rewards.</summary>
    public abstract string RewardSourcePrefix { get; }

    /// <summary>Moves the family on after the reward of one of its missions was paid.</summary>
    public abstract void OnClaimed(MissionInstance instance);

    public void RaiseUpdated() => Updated?.Invoke();

    /// <summary>Takes a copy, because a mission may complete while it is being activated.</summary>
    protected void Activate(params IEnumerable<MissionInstance> instances)
    {
        foreach (var instance in instances.ToArray())
            Activated?.Invoke(instance);
    }

    /// <summary>Removes all missions of the family, then announces each of them.</summary>
    protected void DropAll()
    {
        var dropped = InPlay.ToArray();
        RemoveAll();
        foreach (var instance in dropped)
            Deactivated?.Invoke(instance);
    }

    protected abstract void RemoveAll();
}
