/*
 * Delivers a message to the components of one object by looking up a method of that name through
 * reflection, and reports whether any component had one.
 */
using System.Reflection;

namespace Engine.Objects;

/// <summary>Calls methods of components by their name.</summary>
internal static class NamedMessages
{
    private const BindingFlags AnyMethod = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    public static bool Send(SceneObject receiver, string method, object? argument)
    {
        var isReceived = false;
        // Walks a copy, because a called method may add or remove components.
        foreach (var component in receiver.Components.ToArray())
        {
            if (Find(component.GetType(), method, argument) is not { } found)
                continue;

            isReceived = true;
            try
            {
                // Without DoNotWrapExceptions a failure would arrive inside a
                // TargetInvocationException and hide its real type from the caller.
                found.Invoke(
                    component,
                    BindingFlags.DoNotWrapExceptions,
                    null,
                    found.GetParameters().Length == 0 ? null : [argument],
                    null
                );
            }
            catch (Exception failure)
            {
                EngineLog.Exception(failure, component);
                // Unlike the callbacks in Lifecycle, a failure here reaches the caller, and the
                // remaining components do not get the message.
                throw;
            }
        }

        return isReceived;
    }

    private static MethodInfo? Find(Type type, string name, object? argument)
    {
        // Goes from the most derived class upwards and stops before Component, so the nearest
        // match wins and private methods of base classes are found too.
        for (var level = type; level is not null && level != typeof(Component); level = level.BaseType)
        {
            // A method fits with no parameters, in which case the argument is dropped, or with one
            // that accepts it; a null argument fits any single parameter.
            var match = level
                .GetMethods(AnyMethod | BindingFlags.DeclaredOnly)
                .Where(method => method.Name == name)
                .FirstOrDefault(method =>
                    method.GetParameters() is []
                    || (method.GetParameters() is [var only] && (argument is null || only.ParameterType.IsInstanceOfType(argument)))
                );
            if (match is not null)
                return match;
        }

        return null;
    }
}
