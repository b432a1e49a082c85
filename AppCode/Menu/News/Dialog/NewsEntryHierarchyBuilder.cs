/*
 * Turns a tree of news entries into scene objects, parents before children. BuildTree instantiates
 * the prefab for the entry's type, configures it, attaches the click and then calls itself for
 * each child of a container. A click can run the entry's advertising action, dismiss the dialog,
 * or both.
 */
using Engine.UI.Controls;
using Lattix.Ads;
using Lattix.DependencyInjection;
using PDLX.Menu.ContentElements;

namespace PDLX.Menu.News.Dialog;

/// <summary>Builds the scene objects for the content tree of a page of news.</summary>
internal sealed class NewsEntryHierarchyBuilder(
    IInstantiator instantiator,
    NewsPopupDialogPrefabs prefabs,
    AdvertisingEvents advertising,
    Action dismiss
)
{
    public void BuildTree(NewsContentEntry entry, SceneObject parent)
    {
        if (prefabs.GetPrefab(entry.EntryType) is not { } prefab)
        {
            Log.W($"{nameof(NewsEntryHierarchyBuilder)}: missing prefab for {entry.EntryType}");
            // The children are skipped too, so a container without a prefab loses its whole
            // branch, while its siblings are still built.
            return;
        }

        var element = instantiator.Instantiate(prefab, parent)!.GetComponent<NewsPopupEntryView>()!;
        element.Configure(entry.Configuration);
        element.Button?.Clicked.Add(() => OnClicked(entry, element.Button));
        if (entry.IsContainer)
            entry.Children.ForEach(child => BuildTree(child, element.ResolveChildParent()));
    }

    private void OnClicked(NewsContentEntry entry, Button button)
    {
        // The action comes before the dismissal because it is given the button's scene object,
        // which belongs to the dialog.
        if (!string.IsNullOrEmpty(entry.Action))
            advertising.ActivateAdvertisingAction(button.SceneObject, entry.Action);
        if (entry.DismissDialogOnClick)
            dismiss();
    }
}
