namespace Engine.Assets;

/// <summary>Lists the content that must be downloaded, with its addresses. It is read from JSON.</summary>
public sealed class ContentCatalog
{
    public List<ContentBundle> Bundles { get; set; } = [];

    public List<ContentKey> Keys { get; set; } = [];

    /// <summary>Everything that the keys need, each bundle once.</summary>
    public IEnumerable<ContentBundle> FindBundles(IReadOnlyCollection<string> keys)
    {
        var names = Keys.Where(entry => keys.Contains(entry.Key)).SelectMany(entry => entry.Bundles).ToHashSet();
        return Bundles.Where(bundle => names.Contains(bundle.Name));
    }
}

/// <summary>A file on the server that one or more keys need.</summary>
public sealed class ContentBundle
{
    public string Name { get; set; } = "";

    public string Address { get; set; } = "";

    public long Size { get; set; }

    /// <summary>SHA-256 of the file in hexadecimal digits; a file that does not match is refused.</summary>
    public string Hash { get; set; } = "";
}

public sealed class ContentKey
{
    public string Key { get; set; } = "";

    /// <summary>The names of the bundles that must be downloaded before the key can be loaded.</summary>
    public List<string> Bundles { get; set; } = [];
}
