namespace Engine.Frames;

/// <summary>
/// What a routine may wait for besides null (the next frame), a task, another routine or a nested sequence of steps.
/// A wait only describes: one object can be used again and again, by many routines.
/// </summary>
public abstract record RoutineWait;

/// <summary>Waits in scaled game time.</summary>
public sealed record WaitSeconds(double Seconds) : RoutineWait;

/// <summary>Waits in real time, also while the game stands still.</summary>
public sealed record WaitRealSeconds(double Seconds) : RoutineWait;

/// <summary>Asks once a frame.</summary>
public sealed record WaitUntil(Func<bool> IsMet) : RoutineWait;

/// <summary>Goes on after the bodies have moved in the next fixed step.</summary>
public sealed record WaitForFixedStep : RoutineWait;

/// <summary>Goes on after the late updates of this frame.</summary>
public sealed record WaitForEndOfFrame : RoutineWait;
