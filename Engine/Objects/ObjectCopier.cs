using System.Collections;

namespace Engine.Objects;

/// <summary>
/// Copies a tree of scene objects with the settings of its components: public fields, settable public properties and
/// members marked as serialised. Objects, components and bound methods inside the tree are replaced by their copies;
/// everything else, such as assets, is shared.
/// </summary>
internal static class ObjectCopier
{
    public static SceneObject Copy(SceneObject original, SceneObject? parent)
    {
        var copies = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var copy = CopyShape(original, copies);
        foreach (var (from, to) in copies.ToArray())
        {
            if (from is Component component)
                CopySettings(component, (Component)to, copies);
        }

        if (parent is not null)
            copy.SetParent(parent, keepWorldPlacement: false);
        return copy;
    }

    private static SceneObject CopyShape(SceneObject original, Dictionary<object, object> copies)
    {
        var copy = original.IsUi ? SceneObject.CreateUi(original.Name) : new SceneObject(original.Name);
        (copy.Tag, copy.Layer, copy.IsActive) = (original.Tag, original.Layer, original.IsActive);
        copies[original] = copy;
        copies[original.Transform] = copy.Transform;
        if (original.IsUi)
            copy.Rect.CopyPlacementFrom(original.Rect);
        else
            copy.Transform.CopyPoseFrom(original.Transform);

        foreach (var component in original.Components)
        {
            var twin = copy.AddComponent(component.GetType());
            twin.IsEnabled = component.IsEnabled;
            copies[component] = twin;
        }

        foreach (var child in original.Children)
            CopyShape(child, copies).SetParent(copy, keepWorldPlacement: false);
        return copy;
    }

    private static void CopySettings(Component from, Component to, Dictionary<object, object> copies)
    {
        foreach (var field in SerializedField.Of(from.GetType()))
            field.SetValue(to, Translate(field.GetValue(from), copies));
    }

    private static object? Translate(object? value, Dictionary<object, object> copies)
    {
        switch (value)
        {
            case null or string or ValueType:
                return value;
            case Delegate handler:
                return Rebind(handler, copies);
            case Array array:
                var elements = (Array)array.Clone();
                if (!array.GetType().GetElementType()!.IsPrimitive)
                {
                    for (var i = 0; i < elements.Length; i++)
                        elements.SetValue(Translate(elements.GetValue(i), copies), i);
                }

                return elements;
            case IList list when value.GetType() is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(List<>):
                var items = (IList)Activator.CreateInstance(type)!;
                foreach (var item in list)
                    items.Add(Translate(item, copies));
                return items;
            case ICopiedWithObject setting:
                return setting.CopyFor(original => Translate(original, copies));
            default:
                return copies.GetValueOrDefault(value, value);
        }
    }

    private static Delegate? Rebind(Delegate handler, Dictionary<object, object> copies) =>
        Delegate.Combine([
            .. handler
                .GetInvocationList()
                .Select(single =>
                    single.Target is { } target && copies.TryGetValue(target, out var copy)
                        ? Delegate.CreateDelegate(single.GetType(), copy, single.Method)
                        : single
                ),
        ]);
}

/// <summary>A changeable value that belongs to one component and is copied with it, such as a list of event handlers.</summary>
public interface ICopiedWithObject
{
    /// <param name="translate">Gives the copy's counterpart of anything that belongs to the copied tree.</param>
    object CopyFor(Func<object?, object?> translate);
}
