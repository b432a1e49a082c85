namespace Engine.Frames;

/// <summary>
/// What a routine may yield besides null (the next frame), a task, another routine or a nested sequence. Waits are immutable and can be
/// reused.
/// </summary>
public abstract record RoutineWait;

/// <summary>Keeps a routine waiting for this much scaled game time.</summary>
public sealed record WaitSeconds(double Seconds) : RoutineWait;

/// <summary>Waits in real time, also while the game stands still.</summary>
public sealed record WaitRealSeconds(double Seconds) : RoutineWait;

/// <summary>Waits until a condition holds, checked once a frame.</summary>
public sealed record WaitUntil(Func<bool> IsMet) : RoutineWait;

/// <summary>Resumes after the bodies have moved in the next fixed step.</summary>
public sealed record WaitForFixedStep : RoutineWait;

/// <summary>Resumes after the late updates of this frame.</summary>
public sealed record WaitForEndOfFrame : RoutineWait;
