/*
 * Finds by reflection which per-frame methods a component's class overrides and keeps the answer
 * for each type, so that Lifecycle lists a component only for the calls it needs.
 */
using System.Reflection;

namespace Engine.Objects;

/// <summary>Which frame callbacks a class really has, so that the others cost nothing.</summary>
internal sealed record FrameCallbacks(bool Update, bool LateUpdate, bool FixedUpdate, bool OnGui)
{
    private static readonly Dictionary<Type, FrameCallbacks> Known = [];

    public static FrameCallbacks Of(Component component)
    {
        var type = component.GetType();
        // One lock covers both lookup and insertion, so callers on different threads share the
        // dictionary and a type is examined once.
        lock (Known)
        {
            if (!Known.TryGetValue(type, out var callbacks))
            {
                callbacks = new FrameCallbacks(
                    Has(type, nameof(Component.Update)),
                    Has(type, nameof(Component.LateUpdate)),
                    Has(type, nameof(Component.FixedUpdate)),
                    Has(type, nameof(Component.OnGui), typeof(Gui.ImmediateGui))
                );
                Known[type] = callbacks;
            }

            return callbacks;
        }
    }

    /// <summary>
    /// An override's DeclaringType is the class that overrides it, so anything other than Component
    /// means there is a body to call, even one inherited from an intermediate class.
    /// </summary>
    private static bool Has(Type type, string method, params Type[] parameters) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, parameters)?.DeclaringType
        != typeof(Component);
}
