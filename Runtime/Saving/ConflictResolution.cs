namespace Lattix.Saving;

/// <summary>What a backing is to do when the device's record and the cloud's have both changed.</summary>
/// <param name="NewData">The record text to keep, for <see cref="ConflictResolutionType.NewData"/>.</param>
public readonly record struct ConflictResolution(ConflictResolutionType Type, string? NewData = null)
{
    public static readonly ConflictResolution CancelResolution = new(ConflictResolutionType.Cancel);
    public static readonly ConflictResolution LocalResolution = new(ConflictResolutionType.Local);
    public static readonly ConflictResolution RemoteResolution = new(ConflictResolutionType.Remote);

    public static ConflictResolution ResolutionWithValue(string text) => new(ConflictResolutionType.NewData, text);
}

public enum ConflictResolutionType
{
    /// <summary>Stops the synchronisation.</summary>
    Cancel = 0,

    Local = 1,
    Remote = 2,
    NewData = 3,
}

public enum SaveConflictScenario
{
    /// <summary>Both sides have changed.</summary>
    Standard = 0,

    /// <summary>The server refused the uploaded record and sent its own.</summary>
    ServerDiscardedPost = 1,
}
