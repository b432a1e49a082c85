using Lattix.Util.Content;

namespace Lattix.GameData;

/// <summary>Loads the assets that items refer to, shared by reference counting.</summary>
public sealed class ItemResourceLoader
{
    private readonly Dictionary<string, ResourceInfo> resources = [];

    /// <param name="callback">Receives null when there is no such resource.</param>
    /// <param name="reserve">Counts the caller as a user, who has to <see cref="Release"/> it.</param>
    public void LoadResource<T>(string? resourceName, Action<T?>? callback, bool asynchronous = true, bool reserve = true)
        where T : class
    {
        if (string.IsNullOrEmpty(resourceName))
        {
            callback?.Invoke(null);
            return;
        }

        if (!resources.TryGetValue(resourceName, out var info))
            resources[resourceName] = info = new ResourceInfo();
        if (reserve)
            info.ReserveCount++;
        if (callback is not null)
            info.Callback += loaded => callback(loaded as T);

        if (info.LoadedResource.IsAlive())
        {
            Finish(resourceName, info, reserve);
        }
        else if (!info.Loading)
        {
            info.Loading = true;
            PrefabLoader.LoadObject<T>(resourceName, loaded => OnLoaded(resourceName, info, loaded, reserve), asynchronous);
        }
    }

    /// <summary>Null until it has been loaded.</summary>
    public T? GetResource<T>(string resourceName)
        where T : class => resources.GetValueOrDefault(resourceName)?.LoadedResource as T;

    public void Reserve(string resourceName)
    {
        if (resources.TryGetValue(resourceName, out var info))
            info.ReserveCount++;
    }

    public void Release(string resourceName)
    {
        if (resources.TryGetValue(resourceName, out var info) && --info.ReserveCount <= 0)
            UnloadResource(resourceName);
    }

    /// <summary>Unloads the asset regardless of its references; a running load delivers nothing.</summary>
    public void UnloadResource(string resourceName)
    {
        if (!resources.TryGetValue(resourceName, out var info))
            return;

        info.Loading = false;
        if (info.LoadedResource is not (null or SceneObject or Component))
            World.Current.Resources.Unload(info.LoadedResource);
        info.LoadedResource = null;
    }

    private void OnLoaded(string resourceName, ResourceInfo info, object? loaded, bool reserve)
    {
        if (info.Loading)
            info.LoadedResource = loaded;
        Finish(resourceName, info, reserve);
    }

    /// <summary>A callback may release the resource at once; it stays until all have seen it.</summary>
    private void Finish(string resourceName, ResourceInfo info, bool reserve)
    {
        if (reserve)
            info.ReserveCount++;
        try
        {
            info.Finish();
        }
        finally
        {
            if (reserve)
                Release(resourceName);
        }
    }

    private sealed class ResourceInfo
    {
        public object? LoadedResource { get; set; }

        public Action<object?>? Callback { get; set; }

        public bool Loading { get; set; }

        public int ReserveCount { get; set; }

        public void Finish()
        {
            Loading = false;
            var waiting = Callback;
            Callback = null;
            waiting?.Invoke(LoadedResource);
        }
    }
}
