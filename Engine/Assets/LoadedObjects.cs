using Engine.Rendering;

namespace Engine.Assets;

/// <summary>Finds loaded objects by type and name: data assets, graphics, scene objects and components.</summary>
public sealed class LoadedObjects
{
    private readonly World world;

    private readonly WeakList<DataAsset> data = new();

    internal LoadedObjects(World world) => this.world = world;

    /// <summary>Every loaded object of a type, in load order.</summary>
    public IEnumerable<T> FindAll<T>()
        where T : class => FindAll(typeof(T)).Cast<T>();

    public IEnumerable<INamedObject> FindAll(Type kind)
    {
        var all = data.ToArray()
            .AsEnumerable<INamedObject>()
            .Concat(GraphicsAsset.FindLoaded<GraphicsAsset>())
            .Concat(world.Content.LoadedAssets.OfType<INamedObject>())
            .Concat(world.Scenes.FindAllObjects().SelectMany(found => found.Components.AsEnumerable<INamedObject>().Prepend(found)));
        return all.Where(kind.IsInstanceOfType).Distinct();
    }

    /// <summary>The first of that kind and exact name.</summary>
    public T? Find<T>(string name)
        where T : class => Find(typeof(T), name) as T;

    public INamedObject? Find(Type kind, string name) => FindAll(kind).FirstOrDefault(found => found.Name == name);

    internal void Add(DataAsset asset) => data.Add(asset);
}
