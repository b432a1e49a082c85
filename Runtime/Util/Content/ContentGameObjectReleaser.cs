using Engine.Assets;

namespace Lattix.Util.Content;

/// <summary>Holds the template that this object was made from.</summary>
public sealed class ContentGameObjectReleaser : ContentReleaser;

public static class ContentGameObjectReleaserHelper
{
    public static void RegisterAsContent(SceneObject obj, ContentHandle handle) =>
        obj.AddComponent<ContentGameObjectReleaser>().Handle = handle;

    /// <summary>Destroys an object that came from content; any other is left alone.</summary>
    public static void ReleaseContentHandle(SceneObject obj) => obj.GetComponent<ContentGameObjectReleaser>()?.InvalidateHandle();
}
