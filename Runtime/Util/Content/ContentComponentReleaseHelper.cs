using Engine.Assets;

namespace Lattix.Util.Content;

public static class ContentComponentReleaseHelper
{
    /// <param name="allowMultiple">Keeps the assets that the object holds already.</param>
    public static void RegisterAsContent(Component comp, ContentHandle handle, bool allowMultiple = false)
    {
        ContentComponentReleaser[] earlier = allowMultiple ? [] : [.. comp.SceneObject.GetComponents<ContentComponentReleaser>()];

        // The new one is taken first, so that an asset which is loaded again stays loaded.
        comp.SceneObject.AddComponent<ContentComponentReleaser>().Handle = handle;
        Release(earlier);
    }

    /// <summary>Gives back every asset that the component's object holds.</summary>
    public static void ReleaseContentHandle(Component? component)
    {
        if (component.IsAlive())
            Release([.. component.SceneObject.GetComponents<ContentComponentReleaser>()]);
    }

    private static void Release(ContentComponentReleaser[] releasers)
    {
        foreach (var releaser in releasers)
        {
            releaser.InvalidateHandle();
            releaser.Destroy();
        }
    }
}
