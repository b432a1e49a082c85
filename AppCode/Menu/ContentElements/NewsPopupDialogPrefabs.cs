namespace PDLX.Menu.ContentElements;

/// <summary>Keeps one template for each kind of element on the pages of news and tips.</summary>
public sealed class NewsPopupDialogPrefabs : Component
{
    /// <summary>The template that is named after the type; null for an unknown type.</summary>
    public SceneObject? GetPrefab(NewsContentEntryType type) => SceneObject.FindChild(type.ToString());
}
