using Lattix.Saving.Serialization;

namespace PDLX.Teams;

/// <summary>What a save game stores for teams.</summary>
public sealed class TeamData : ReflectionSerializable
{
    public const int NoneClaimed = -1;

    public TeamMemberData TeamMemberData { get; private set; } = new();

    /// <summary>Win points that the service has not confirmed yet, by submission ID.</summary>
    public Dictionary<string, int> WinPointsToSubmit { get; private set; } = [];

    /// <summary>The team challenge whose rewards were granted last.</summary>
    [TrivialValue(NoneClaimed)]
    public int LastEventVersionClaimed { get; set; } = NoneClaimed;
}
