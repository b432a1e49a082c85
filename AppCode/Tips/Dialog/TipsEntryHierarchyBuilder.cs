/*
 * Turns a tree of TipsContentEntry into scene objects, parents before children, with one prefab
 * for each element type.
 */
using Lattix.DependencyInjection;
using Lattix.Util.VKS;
using PDLX.Menu.ContentElements;

namespace PDLX.Tips.Dialog;

/// <summary>Builds the scene objects for the content tree of a tip.</summary>
/// <param name="dismiss">Every button of the page calls it.</param>
internal sealed class TipsEntryHierarchyBuilder(
    IInstantiator instantiator,
    NewsPopupDialogPrefabs prefabs,
    EvaluatorVariables? context,
    Action dismiss
)
{
    public void BuildTree(TipsContentEntry entry, SceneObject parent)
    {
        if (prefabs.GetPrefab(entry.ElementType) is not { } prefab)
        {
            Log.W($"{nameof(TipsEntryHierarchyBuilder)}: missing prefab for {entry.Type}");
            // The entry's children are dropped with it, but its siblings are still built.
            return;
        }

        var element = instantiator.Instantiate(prefab, parent)!.GetComponent<NewsPopupEntryView>()!;
        element.Configure(entry.Configuration.Object, context);
        element.Button?.Clicked.Add(dismiss);
        // The element must exist by now, since it says which of its objects the children go under.
        if (entry.IsContainer())
            entry.Children.ForEach(child => BuildTree(child, element.ResolveChildParent()));
    }
}
