namespace Engine.Assets;

/// <summary>Named assets that are created on first request and cached until they are unloaded.</summary>
public sealed class AssetBundle(string name) : INamedObject
{
    private readonly OrderedDictionary<string, List<Entry>> assets = [];

    public string Name => name;

    public IReadOnlyList<string> ScenePaths { get; init; } = [];

    /// <summary>True for a bundle of scenes; a bundle holds either assets or scenes.</summary>
    public bool IsSceneBundle => ScenePaths.Count > 0;

    public void Add<T>(string assetName, Func<T> make)
        where T : class
    {
        if (!assets.TryGetValue(assetName, out var kinds))
            assets[assetName] = kinds = [];
        kinds.Add(new Entry(typeof(T), make));
    }

    public void AddTemplate(string assetName, Func<SceneObject> build) => Add(assetName, build);

    public bool Contains(string assetName) => assets.ContainsKey(assetName);

    /// <summary>The names of all assets of a kind.</summary>
    public IEnumerable<string> NamesOf<T>() =>
        assets.Where(asset => asset.Value.Exists(entry => typeof(T).IsAssignableFrom(entry.Kind))).Select(asset => asset.Key);

    /// <summary>Returns the asset of that name and type, or null.</summary>
    public T? Load<T>(string assetName)
        where T : class => Load(assetName, typeof(T)) as T;

    /// <summary>Loads an asset by name. A component type is looked up on the template of that name.</summary>
    public object? Load(string assetName, Type kind)
    {
        foreach (var entry in assets.GetValueOrDefault(assetName) ?? [])
        {
            if (kind.IsAssignableFrom(entry.Kind))
                return entry.Asset;
            if (typeof(Component).IsAssignableFrom(kind) && entry.Asset is SceneObject template)
                return template.Components.FirstOrDefault(kind.IsInstanceOfType);
        }

        return null;
    }

    /// <summary>Every asset of a kind whose name lies in the folder, in the order in which they were added.</summary>
    public IReadOnlyList<T> LoadAll<T>(string folder)
        where T : class =>
        [.. assets.Keys.Where(path => path.StartsWith($"{folder}/", StringComparison.Ordinal)).Select(Load<T>).OfType<T>()];

    /// <summary>Drops one asset from the cache; the next request creates it again.</summary>
    public void Unload(object asset)
    {
        foreach (var entry in assets.Values.SelectMany(kinds => kinds))
            entry.Forget(asset);
    }

    private sealed class Entry(Type kind, Func<object> make)
    {
        private object? asset;

        public Type Kind => kind;

        public object Asset => asset ??= make();

        public void Forget(object other)
        {
            if (asset == other)
                asset = null;
        }
    }
}
