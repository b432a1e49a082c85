using Lattix.DependencyInjection;

namespace PDLX.Menu.Widgets;

/// <summary>For lists whose rows are reused copies of an inactive template.</summary>
internal static class TemplateCopies
{
    /// <summary>Shows the first <paramref name="count"/> copies and hides the rest. Missing ones are created beside the template.</summary>
    public static void ShowCopies<T>(this IInstantiator instantiator, T template, List<T> copies, int count)
        where T : Component
    {
        while (copies.Count < count)
            copies.Add(instantiator.Instantiate(template, template.SceneObject.Parent)!);
        for (var i = 0; i < copies.Count; i++)
            copies[i].SceneObject.IsActive = i < count;
    }
}
