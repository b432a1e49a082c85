namespace PDLX.Menu.ContentElements;

/// <summary>Keeps one template for each kind of element on the pages of news and tips.</summary>
public sealed class NewsPopupDialogPrefabs : Component
{
    /// <param name="type">A member of an entry type enum; its name is that of the template.</param>
    /// <returns>Null for an unknown type.</returns>
    public SceneObject? GetPrefab(Enum type) => SceneObject.FindChild(type.ToString());
}
