namespace PDLX.Menu;

/// <summary>The object templates that code puts on the screen by itself.</summary>
public sealed class PrefabLocator
{
    /// <summary>What lies over a race.</summary>
    public SceneObject? GameUIPrefab { get; set; }

    /// <summary>A short notice.</summary>
    public SceneObject? SimpleToastPrefab { get; set; }
}
