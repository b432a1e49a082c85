namespace Engine.Assets;

/// <summary>
/// The game's content by address. Code registers a factory for each asset; callers load it by type and release the handle. A catalogue
/// may require a download first.
/// </summary>
public sealed class ContentSystem
{
    private readonly World world;
    private readonly Dictionary<string, List<ContentEntry>> entries = [];
    private readonly Dictionary<string, SceneRecipe> scenes = [];

    internal ContentSystem(World world)
    {
        this.world = world;
        Downloads = new ContentDownloads(world);
    }

    /// <summary>The remote bundles and their local cache.</summary>
    public ContentDownloads Downloads { get; }

    /// <summary>Finds content that nobody registered, such as documents by their number.</summary>
    public List<IContentLocator> Locators { get; } = [];

    /// <summary>Awaited with the address before every load, size query and download. Tests hold content back here or let it fail.</summary>
    public Func<string, Task>? BeforeLoad { get; set; }

    /// <summary>Whether something that was asked for is still being made.</summary>
    public bool IsLoading => entries.Values.Any(static kinds => kinds.Exists(static entry => entry.IsLoading));

    internal IEnumerable<object> LoadedAssets => entries.Values.SelectMany(kinds => kinds).Select(entry => entry.Loaded).OfType<object>();

    // Registering. One address may stand for one piece of each kind; a later registration replaces an earlier one.

    /// <param name="make">Called on the main thread whenever the asset is needed and not loaded.</param>
    public void Register<T>(string address, Func<T> make)
        where T : class => Register(address, () => Task.FromResult(make()));

    /// <summary>Registers an asynchronous factory, which may do its work on another thread.</summary>
    public void Register<T>(string address, Func<Task<T>> make)
        where T : class => Add(address, new ContentEntry(typeof(T), async () => await make()));

    /// <summary>A tree of objects that is built anew for every instance.</summary>
    public void RegisterTemplate(string address, Func<SceneObject> build) => Register(address, () => new ObjectTemplate(address, build));

    /// <inheritdoc cref="SceneManager.Register"/>
    public void RegisterScene(string address, Action<Scene> build, bool inBackground = false) =>
        scenes[address] = new SceneRecipe(build, inBackground);

    /// <summary>True when content of that type exists under the address, locally or on the server.</summary>
    public bool Exists<T>(string address)
        where T : class => Exists(address, typeof(T));

    public bool Exists(string address, Type kind) => kind == typeof(Scene) ? scenes.ContainsKey(address) : Find(address, kind) is not null;

    // Using

    /// <summary>
    /// Loads an asset, or adds a reference to one that is loaded. A scene object is returned as the template's original, which never
    /// runs. A sprite of an atlas is named in brackets: "icons[coin]".
    /// </summary>
    public ContentHandle<T> LoadAsync<T>(string address)
        where T : class
    {
        var entry = Find(address, typeof(T));
        return new ContentHandle<T>(
            async progress =>
            {
                await PrepareAsync(address, progress);
                var asset = await (entry ?? throw Unknown(address, typeof(T))).AcquireAsync();
                return asset as T ?? (asset as ObjectTemplate)?.Original as T ?? throw Unknown(address, typeof(T));
            },
            _ => entry!.Release()
        );
    }

    public ContentHandle<T> LoadAsync<T>(AssetReference<T> reference)
        where T : class => LoadAsync<T>(reference.Address);

    /// <summary>
    /// Builds an object from the template under an address. Its release destroys the object. When the parent is destroyed
    /// meanwhile, the object stays outside all scenes.
    /// </summary>
    /// <param name="prepare">Receives the whole tree before anything in it runs, to hand it its services.</param>
    /// <param name="parent">Null puts it at the root of the active scene.</param>
    /// <param name="place">Where in the world; null keeps the template's place under the parent.</param>
    public ContentHandle<SceneObject> InstantiateAsync(
        string address,
        SceneObject? parent = null,
        (Vector3 Position, Quaternion Rotation)? place = null,
        Action<SceneObject>? prepare = null
    )
    {
        var entry = Find(address, typeof(SceneObject));
        return new ContentHandle<SceneObject>(
            async progress =>
            {
                await PrepareAsync(address, progress);
                var template = (ObjectTemplate)await (entry ?? throw Unknown(address, typeof(SceneObject))).AcquireAsync();
                try
                {
                    var instance = template.Build();
                    prepare?.Invoke(instance);
                    Enter(instance, parent, place);
                    return instance;
                }
                catch
                {
                    entry.Release();
                    throw;
                }
            },
            instance =>
            {
                instance.Destroy();
                entry!.Release();
            }
        );
    }

    /// <summary>Loads a scene and holds it back, ready, until <see cref="SceneLoad.MayActivate"/> is set.</summary>
    public ContentHandle<SceneLoad> LoadSceneAsync(string address, SceneLoadMode mode = SceneLoadMode.Single) =>
        new(
            async progress =>
            {
                await PrepareAsync(address, progress);
                if (!scenes.TryGetValue(address, out var recipe))
                    throw Unknown(address, typeof(Scene));

                var load = world.Scenes.LoadAsync(address, recipe, mode);
                load.MayActivate = false;
                await load.Ready;
                return load;
            },
            static load => load.Cancel()
        );

    internal Task AskAsync(string address) => BeforeLoad?.Invoke(address) ?? Task.CompletedTask;

    private static void Enter(SceneObject instance, SceneObject? parent, (Vector3 Position, Quaternion Rotation)? place)
    {
        if (place is { } wanted)
            instance.Transform.SetPositionAndRotation(wanted.Position, wanted.Rotation);

        if (parent is null)
            World.Current.Scenes.Active.Add(instance);
        else if (parent.IsAlive())
            instance.SetParent(parent, keepWorldPlacement: place is not null);
    }

    private static KeyNotFoundException Unknown(string address, Type kind) =>
        new($"There is no content '{address}' of the kind {kind.Name}.");

    private async Task PrepareAsync(string address, DownloadProgress progress)
    {
        await AskAsync(address);
        await Downloads.CompleteAsync([address], progress);
    }

    private ContentEntry? Find(string address, Type kind)
    {
        if (FindRegistered(address, kind) is { } entry)
            return entry;
        if (
            new AssetReference(address) is { SubObjectName.Length: > 0 } part
            && FindRegistered(part.AssetId, typeof(SpriteAtlas)) is { } atlas
        )
            return AddPart(address, kind, atlas, part.SubObjectName);

        foreach (var locator in Locators)
        {
            if (locator.Locate(address, kind) is { } location)
                return Add(address, new ContentEntry(kind, () => Downloads.FetchAsync(location), location.Provider.Release));
        }

        return null;
    }

    private ContentEntry? FindRegistered(string address, Type kind) =>
        entries
            .GetValueOrDefault(address)
            ?.Find(entry => kind.IsAssignableFrom(entry.Kind) || (kind == typeof(SceneObject) && entry.Kind == typeof(ObjectTemplate)));

    private ContentEntry AddPart(string address, Type kind, ContentEntry atlas, string name) =>
        Add(
            address,
            new ContentEntry(
                kind,
                async () =>
                {
                    var whole = (SpriteAtlas)await atlas.AcquireAsync();
                    if (whole.Find(name) is { } sprite)
                        return sprite;

                    atlas.Release();
                    throw new KeyNotFoundException($"The atlas '{whole.Name}' has no sprite '{name}'.");
                },
                _ => atlas.Release()
            )
        );

    private ContentEntry Add(string address, ContentEntry entry)
    {
        if (!entries.TryGetValue(address, out var kinds))
            entries[address] = kinds = [];
        kinds.RemoveAll(earlier => earlier.Kind == entry.Kind);
        kinds.Add(entry);
        return entry;
    }
}
