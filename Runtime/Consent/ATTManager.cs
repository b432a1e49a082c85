namespace Lattix.Consent;

[SuppressMessage("Naming", "CA1712", Justification = "Analytics events carry these member names.")]
public enum ATTrackingManagerAuthorizationStatus
{
    ATTrackingManagerAuthorizationStatusNotDetermined = 0,
    ATTrackingManagerAuthorizationStatusRestricted = 1,
    ATTrackingManagerAuthorizationStatusDenied = 2,
    ATTrackingManagerAuthorizationStatusAuthorized = 3,
}

/// <summary>The app-tracking permission. This platform has no such prompt, so there is never anything to wait for.</summary>
public sealed class ATTManager
{
    /// <summary>Posted on platforms with a prompt when the status becomes known.</summary>
    public const string HasATTStatusNotification = "HasATTStatus";

    public static ATTrackingManagerAuthorizationStatus LastATTStatus
    {
        get => World.State<State>().LastStatus;
        set => World.State<State>().LastStatus = value;
    }

    public bool WaitingForATTStatus => false;

    public Task TryDetermineATTStatusAsync() => Task.CompletedTask;

    public Task WaitForATTStatusAsync() => Task.CompletedTask;

    private sealed class State
    {
        public ATTrackingManagerAuthorizationStatus LastStatus { get; set; }
    }
}
