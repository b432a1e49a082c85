namespace Engine.Assets;

/// <summary>The location of content that is fetched as text.</summary>
/// <param name="Address">A web address or the path of a file.</param>
public sealed record ContentLocation(string Key, string Address, Type Kind, IContentProvider Provider);

/// <summary>Resolves addresses that are not registered one by one.</summary>
public interface IContentLocator
{
    /// <summary>Returns the location, or null for a key that this locator does not know.</summary>
    ContentLocation? Locate(string key, Type kind);
}

/// <summary>Turns fetched text into the wanted object.</summary>
public interface IContentProvider
{
    /// <exception cref="FormatException">The text does not give such an object.</exception>
    object Convert(Type kind, string text);

    void Release(object converted) { }
}
