using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine.Objects;

/// <summary>
/// Copies a tree of scene objects with the settings of its components: public fields, settable public properties and
/// members marked as serialised. Objects, components, bound methods and lambdas that refer into the tree are replaced by their
/// copies; everything else, such as assets, is shared.
/// </summary>
internal static class ObjectCopier
{
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConditionalWeakTable<Type, FieldInfo[]> InternalSettings = [];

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
        copy.Tag = original.Tag;
        copy.Layer = original.Layer;
        copy.IsActive = original.IsActive;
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
            field.SetValue(to, TranslateSetting(field.GetValue(from)));
        foreach (var field in InternalSettings.GetValue(from.GetType(), FindInternalSettings))
            field.SetValue(to, TranslateSetting(field.GetValue(from)));

        // A component that has never run is a template, so its listeners were added by its builder.
        object? TranslateSetting(object? value) =>
            value is ICopiedWithObject setting && !from.Life.IsCreated
                ? setting.CopyForTemplate(original => Translate(original, copies))
                : Translate(value, copies);
    }

    /// <summary>The storage of internal auto-properties, which a template's builder can set just as well as public ones.</summary>
    private static FieldInfo[] FindInternalSettings(Type type) =>
        type.Assembly == typeof(Component).Assembly
            ? []
            :
            [
                .. FindInternalSettings(type.BaseType!),
                .. type.GetProperties(Declared)
                    .Where(property => property.SetMethod is { IsAssembly: true } && !property.IsDefined(typeof(NotSerializedAttribute)))
                    .Select(property => type.GetField($"<{property.Name}>k__BackingField", Declared))
                    .OfType<FieldInfo>(),
            ];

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
                return copies.GetValueOrDefault(value) ?? (IsClosure(value.GetType()) ? TranslateClosure(value, copies) : value);
        }
    }

    private static Delegate? Rebind(Delegate handler, Dictionary<object, object> copies) =>
        Delegate.Combine([
            .. handler
                .GetInvocationList()
                .Select(single =>
                    Translate(single.Target, copies) is { } target && target != single.Target
                        ? Delegate.CreateDelegate(single.GetType(), target, single.Method)
                        : single
                ),
        ]);

    private static bool IsClosure(Type type) => type.IsNestedPrivate && type.Name.StartsWith("<>c__DisplayClass", StringComparison.Ordinal);

    /// <summary>Copies the variables that a lambda has captured if any of them refers into the tree; otherwise they stay shared.</summary>
    private static object TranslateClosure(object closure, Dictionary<object, object> copies)
    {
        // Registered before its fields are translated, because a closure may hold a lambda that captures the closure itself.
        var twin = copies[closure] = RuntimeHelpers.GetUninitializedObject(closure.GetType());
        var refersIntoTree = false;
        foreach (var field in closure.GetType().GetFields(Declared))
        {
            var captured = field.GetValue(closure);
            var translated = Translate(captured, copies);
            refersIntoTree |= Differs(captured, translated);
            field.SetValue(twin, translated);
        }

        return copies[closure] = refersIntoTree ? twin : closure;

        static bool Differs(object? captured, object? translated) =>
            captured is IList before && translated is IList after
                ? !before.Cast<object>().SequenceEqual(after.Cast<object>())
                : !Equals(captured, translated);
    }
}

/// <summary>A changeable value that belongs to one component and is copied with it, such as a list of event handlers.</summary>
public interface ICopiedWithObject
{
    /// <param name="translate">Gives the copy's counterpart of anything that belongs to the copied tree.</param>
    object CopyFor(Func<object?, object?> translate);

    /// <summary>Called in place of <see cref="CopyFor"/> when the owning component has never run.</summary>
    object CopyForTemplate(Func<object?, object?> translate) => CopyFor(translate);
}
