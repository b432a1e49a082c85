namespace Engine.Objects;

/// <summary>The stage of a component's life cycle.</summary>
internal sealed class ComponentLife
{
    public bool IsCreated;
    public bool IsRunning;
    public bool HasStarted;
}
