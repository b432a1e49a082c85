namespace Engine.Assets;

/// <summary>Where content lies that is fetched as a text.</summary>
/// <param name="Address">A web address or the path of a file.</param>
public sealed record ContentLocation(string Key, string Address, Type Kind, IContentProvider Provider);

/// <summary>Knows where content lies that is not registered by itself.</summary>
public interface IContentLocator
{
    /// <summary>Null when the key means nothing to it.</summary>
    ContentLocation? Locate(string key, Type kind);
}

/// <summary>Turns fetched text into the wanted object.</summary>
public interface IContentProvider
{
    /// <exception cref="FormatException">The text does not give such an object.</exception>
    object Convert(Type kind, string text);

    void Release(object converted) { }
}
