using Lattix.Saving.Serialization;

namespace PDLX.Missions;

/// <summary>A mission in play, with its progress.</summary>
public sealed class MissionInstance : ReflectionSerializable
{
    private Mission? _mission;

    public MissionInstance() { }

    public MissionInstance(Mission mission) => _mission = mission;

    public Mission Mission =>
        _mission ?? throw new InvalidOperationException("Mission is null. This instance should have been removed during validation.");

    public int Progress { get; set; }

    public bool RewardClaimed { get; set; }

    public bool IsCompleted => Progress >= Mission.RequiredProgress;

    public bool IsClaimable => IsCompleted && !RewardClaimed;

    /// <summary>0 to 1; 0 for a mission that asks for nothing.</summary>
    public float GetCompletionPercentage() => Mission.RequiredProgress < 1 ? 0f : Math.Min(1f, (float)Progress / Mission.RequiredProgress);

    /// <summary>False when the catalogue no longer has the mission.</summary>
    public override bool IsValidInCollection() => _mission.IsAlive();
}
