/*
 * Closes a generic node class over types found at parse time and calls its constructor, keeping a
 * ConstructorInvoker for each class and list of type arguments so that later calls skip the
 * reflection.
 */
using System.Reflection;
using Lattix.Util.VKS.Expressions;

namespace Lattix.Util.VKS.Parser;

/// <summary>Makes nodes whose types are known only while a formula is parsed.</summary>
internal static class GenericClassInstantiator
{
    private static readonly Dictionary<Type, Dictionary<Type[], ConstructorInvoker>> GenericTypeCache = [];

    /// <param name="nonGeneric">A node class with one public constructor, without its type arguments.</param>
    public static IEvaluatorExpression CreateGenericInstance(Type nonGeneric, Type[] typeArguments, params object?[] ctorArguments)
    {
        if (!GenericTypeCache.TryGetValue(nonGeneric, out var constructors))
            GenericTypeCache[nonGeneric] = constructors = new(new TypeArrayComparer());
        // The array becomes the key, so a caller must not change it afterwards. Single throws
        // unless the class has exactly one public constructor.
        if (!constructors.TryGetValue(typeArguments, out var constructor))
            constructors[typeArguments] = constructor = ConstructorInvoker.Create(
                nonGeneric.MakeGenericType(typeArguments).GetConstructors().Single()
            );

        return (IEvaluatorExpression)constructor.Invoke(ctorArguments.AsSpan());
    }

    /// <summary>
    /// Arrays compare by reference by default, so a newly made array would miss its entry.
    /// </summary>
    private sealed class TypeArrayComparer : IEqualityComparer<Type[]>
    {
        public bool Equals(Type[]? a, Type[]? b) => a.AsSpan().SequenceEqual(b);

        /// <summary>
        /// The order does not enter the hash: [int, string] and [string, int] collide, and Equals
        /// tells them apart.
        /// </summary>
        public int GetHashCode(Type[] types) => types.Aggregate(0, static (hash, type) => hash ^ type.GetHashCode());
    }
}
