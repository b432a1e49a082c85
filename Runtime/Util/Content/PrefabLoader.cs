using System.Collections;
using Engine.Assets;

namespace Lattix.Util.Content;

/// <summary>
/// Finds object templates and other assets by name: first in the bundles that were added, then in what is built into the
/// program. Whoever asks for something that is being loaded waits for the same load.
/// </summary>
public static class PrefabLoader
{
    public delegate void LoadCallback<in T>(T? loadedObject)
        where T : class;

    public static PrefabLoadPerformer Instance => World.State<PrefabLoadPerformer>();

    private static HashSet<AssetBundle> AssetBundles => World.State<Bundles>().OfAssets;

    private static HashSet<AssetBundle> SceneBundles => World.State<Bundles>().OfScenes;

    public static void AddAssetBundle(AssetBundle? bundle)
    {
        if (bundle is null)
        {
            Log.E("Null asset bundles cannot be added to PrefabLoader", logAsSevereFailure: true);
            return;
        }

        Log.D($"Added {(bundle.IsSceneBundle ? "scene" : "standard")} asset bundle {bundle.Name} to PrefabLoader", logToCrashReport: true);
        (bundle.IsSceneBundle ? SceneBundles : AssetBundles).Add(bundle);
    }

    /// <summary>Removes a bundle. Call it before the bundle is unloaded.</summary>
    public static void RemoveAssetBundle(AssetBundle bundle)
    {
        Log.D($"Removing asset bundle {bundle.Name} from PrefabLoader", logToCrashReport: true);
        AssetBundles.Remove(bundle);
        SceneBundles.Remove(bundle);
    }

    /// <summary>The paths of all scenes in the added bundles.</summary>
    public static IEnumerable<string> GetScenes() => SceneBundles.SelectMany(bundle => bundle.ScenePaths);

    /// <summary>The names of all object templates in the added bundles.</summary>
    public static IEnumerable<string> GetPrefabs() => AssetBundles.SelectMany(bundle => bundle.NamesOf<SceneObject>());

    public static void Load(string name, LoadCallback<SceneObject> callback, bool asynchronous = false) =>
        LoadObject(name, callback, asynchronous);

    /// <summary>
    /// Calls back before it returns, unless the load is asynchronous or joins one that is. A component is taken from the
    /// template of that name.
    /// </summary>
    public static void LoadObject<T>(string name, LoadCallback<T> callback, bool asynchronous = false)
        where T : class => ThreadingUtil.Instance.RunLater(LoadCoroutine(name, callback, asynchronous));

    /// <summary>Null when there is no such object, or while an asynchronous load of it is under way.</summary>
    public static T? LoadObject<T>(string name)
        where T : class
    {
        T? loaded = null;
        LoadObject<T>(name, found => loaded = found);
        return loaded;
    }

    public static T? GetPrefabComponent<T>(string name)
        where T : Component => LoadObject<T>(name);

    /// <summary>The load as a routine, for whoever runs it.</summary>
    public static IEnumerator LoadCoroutine<T>(string name, LoadCallback<T> callback, bool asynchronous)
        where T : class => Instance.PerformTask(new PrefabLoadTask(name, typeof(T), asynchronous), found => callback((T?)found));

    public static void AssetBundleDebugLog(string message) => Log.D(message);

    /// <summary>One load; it is the same whether or not it is asynchronous.</summary>
    public readonly record struct PrefabLoadTask(string AssetName, Type TypeToLoad, bool Asynchronous)
    {
        public bool Equals(PrefabLoadTask other) => AssetName == other.AssetName && TypeToLoad == other.TypeToLoad;

        public override int GetHashCode() => HashCode.Combine(AssetName, TypeToLoad);
    }

    public sealed class PrefabLoadPerformer : MultiCallbackTaskPerformer<PrefabLoadTask, object>
    {
        /// <summary>Bundles name an asset by the last part of its path, built-in resources by the whole path.</summary>
        protected override IEnumerator DoPerformTask(PrefabLoadTask task, ResultCallback loadedCallback)
        {
            var rootName = Path.GetFileName(task.AssetName);
            var places = AssetBundles
                .Where(bundle => bundle.Contains(rootName))
                .Select(bundle => (Bundle: bundle, Name: rootName))
                .Append((World.Current.Resources, task.AssetName))
                .ToArray();
            foreach (var (bundle, name) in places)
            {
                // A synchronous load must not wait even for one frame.
                if (task.Asynchronous)
                    yield return null;
                if (TryLoad(bundle, name, task.TypeToLoad) is not { } found)
                    continue;

                loadedCallback(found);
                yield break;
            }

            Log.W(
                $"Checked {AssetBundles.Count} asset bundles: {string.Join(',', AssetBundles.Select(bundle => bundle.Name))}",
                logToCrashReport: true
            );
            Log.E($"Unable to load a game object named \"{task.AssetName}\" from any asset bundle or resources.", logAsSevereFailure: true);
            loadedCallback(null);
        }

        private static object? TryLoad(AssetBundle bundle, string name, Type kind)
        {
            try
            {
                return bundle.Load(name, kind).OrNone();
            }
            catch (Exception failure)
            {
                Log.Ex(new InvalidOperationException($"The asset \"{name}\" of the bundle {bundle.Name} cannot be loaded.", failure));
                return null;
            }
        }
    }

    private sealed class Bundles
    {
        public HashSet<AssetBundle> OfAssets { get; } = [];

        public HashSet<AssetBundle> OfScenes { get; } = [];
    }
}
