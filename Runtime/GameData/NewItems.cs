using Engine.Assets;
using Engine.Json;
using Lattix.Util.Collections;

namespace Lattix.GameData;

/// <summary>
/// Creates the items that remote configuration lists under "New": by database and ID, with the name of an item class or a map
/// of settings. The settings join those that the same configuration has for the item elsewhere.
/// </summary>
internal static class NewItems
{
    private const string SectionKey = "New";
    private const string ClassKey = "_ItemClass";
    private const string AfterKey = "_After";

    /// <returns>The new items; those that exist already are not among them.</returns>
    public static IReadOnlyList<Item> Create(DataAsset configuration, JsonMap overrides)
    {
        var created = new List<Item>();
        var section = overrides.Get<JsonMap>(SectionKey) ?? [];
        overrides.Remove(SectionKey);
        foreach (var (databaseName, entries) in section)
        {
            if (FindDatabase(configuration, databaseName) is not { } database)
                continue;

            foreach (var (id, description) in entries as JsonMap ?? [])
            {
                if (description is not (string or JsonMap))
                    continue;

                var settings = description as JsonMap ?? new JsonMap { [ClassKey] = description };
                if (!database.Contains(id))
                {
                    if (TryCreate(database, id, settings) is not { } item)
                        continue;

                    created.Add(item);
                }

                Merge(overrides.CreateChildDictionary(databaseName), id, settings);
            }
        }

        return created;
    }

    private static IEngineItemDatabase? FindDatabase(DataAsset configuration, string name) =>
        SerializedField.Find(configuration.GetType(), name) is { IsPublic: true } field
            ? field.GetValue(configuration) as IEngineItemDatabase
            : null;

    /// <summary>Merges the settings; those given for the item itself take precedence.</summary>
    private static void Merge(IDictionary<string, object?> items, string id, JsonMap settings)
    {
        var merged = new JsonMap(settings.Where(setting => setting.Key is not (ClassKey or AfterKey)));
        foreach (var (key, value) in items.Get<JsonMap>(id) ?? [])
            merged[key] = value;
        items[id] = merged;
    }

    private static Item? TryCreate(IEngineItemDatabase database, string id, JsonMap settings)
    {
        var className = settings.Get(ClassKey, "");
        var type = string.IsNullOrEmpty(className) ? database.GenericItemType : FindClass(database.GenericItemType, className);
        if (type is not { IsAbstract: false })
        {
            Log.E(
                $"Remote configuration cannot create '{id}': '{className}' is no class of {database.GenericItemType.Name} that can be made."
            );
            return null;
        }

        var item = (Item)Activator.CreateInstance(type)!;
        item.AssetName = id;
        item.FinishLoading();

        var after = settings.Get<string>(AfterKey);
        database.Insert(item, after);
        item.RuntimeInitialize(after);
        return item;
    }

    /// <summary>Looks only among the classes that the database can hold: the name comes from outside.</summary>
    private static Type? FindClass(Type itemType, string name)
    {
        var framework = typeof(Item).Assembly;
        return AppDomain
            .CurrentDomain.GetAssemblies()
            .Where(assembly => assembly == framework || assembly.GetReferencedAssemblies().Any(used => used.FullName == framework.FullName))
            .SelectMany(assembly => assembly.GetTypes())
            .FirstOrDefault(type => itemType.IsAssignableFrom(type) && (type.Name == name || type.FullName == name));
    }
}
