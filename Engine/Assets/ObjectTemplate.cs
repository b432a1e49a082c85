namespace Engine.Assets;

/// <summary>Knows how to build a tree of scene objects. The trees stay inert until they are put into a scene.</summary>
public sealed class ObjectTemplate(string name, Func<SceneObject> build) : INamedObject
{
    private SceneObject? original;

    public string Name => name;

    /// <summary>One tree to read settings from and to copy; it never runs.</summary>
    public SceneObject Original => original ??= build();

    public SceneObject Build() => build();
}
