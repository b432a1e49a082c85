namespace Lattix.Util.Content;

/// <summary>
/// Marks a scene object for which something is being loaded. A newer load cancels the older ones, so that a reused row never shows the
/// picture of its former entry.
/// </summary>
public abstract class BaseLoadMarker : Component
{
    /// <param name="allowMultiples">Leaves the other loads of the object alone.</param>
    public static T GetCleanMarker<T>(SceneObject target, bool allowMultiples = false)
        where T : BaseLoadMarker, new()
    {
        if (!allowMultiples)
            CancelAsyncOperation(target);
        return target.AddComponent<T>();
    }

    /// <summary>Cancels whatever is being loaded for the object.</summary>
    public static void CancelAsyncOperation(SceneObject target)
    {
        foreach (var marker in target.GetComponents<BaseLoadMarker>().ToArray())
            marker.Cancel();
    }

    public abstract void Cancel();
}
