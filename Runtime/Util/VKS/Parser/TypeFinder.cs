using System.Globalization;

namespace Lattix.Util.VKS.Parser;

/// <summary>Finds the types that formulas name, among those that <see cref="ScriptTypes"/> opens to them.</summary>
public static class TypeFinder
{
    /// <summary>Where a name is looked for, in this order, after the namespaces that a program uses.</summary>
    private static readonly string[] TypeFormats = ["{0}", "System.Numerics.{0}", "Engine.Maths.{0}", "System.{0}"];

    private static readonly Dictionary<string, Type> MappedKeywordTypes = new()
    {
        ["bool"] = typeof(bool),
        ["char"] = typeof(char),
        ["sbyte"] = typeof(sbyte),
        ["byte"] = typeof(byte),
        ["short"] = typeof(short),
        ["ushort"] = typeof(ushort),
        ["int"] = typeof(int),
        ["uint"] = typeof(uint),
        ["long"] = typeof(long),
        ["ulong"] = typeof(ulong),
        ["float"] = typeof(float),
        ["double"] = typeof(double),
        ["decimal"] = typeof(decimal),
        ["string"] = typeof(string),
        ["object"] = typeof(object),
    };

    /// <summary>The namespaces that the program being parsed uses.</summary>
    private static readonly List<string> AddedNamespaces = [];

    /// <summary>The names that the program being parsed gives to types.</summary>
    private static readonly Dictionary<string, Type> CustomMappedTypes = [];

    public static Type? FindTypeByName(string? name, bool logWarnings = false)
    {
        if (name is null)
            return null;
        if (name.EndsWith("[]", StringComparison.Ordinal))
            return name.AsSpan().Count('[') > ScriptLimits.ArrayDepth ? null : FindTypeByName(name[..^2], logWarnings)?.MakeArrayType();
        if (MappedKeywordTypes.TryGetValue(name, out var type) || CustomMappedTypes.TryGetValue(name, out type))
            return type;

        var found = AddedNamespaces.Select(space => ScriptTypes.Find($"{space}.{name}")).OfType<Type>().ToArray();
        if (found is [])
            return TypeFormats
                    .Select(format => ScriptTypes.Find(string.Format(CultureInfo.InvariantCulture, format, name)))
                    .FirstOrDefault(static match => match is not null)
                ?? ScriptTypes.FindByShortName(name);

        if (found.Length > 1)
        {
            var all = string.Join(", ", found.Select(static match => $"\"{match.FullName}\""));
            ExpressionParser.Warn(logWarnings, $"Type \"{name}\" found in multiple namespaces: {all}. Using \"{found[0].FullName}\"");
        }

        return found[0];
    }

    /// <summary>Lets the types of the namespaces be found by their short names.</summary>
    /// <param name="missingNamespaces">Those that hold no type; null when there are none.</param>
    public static void AddAssemblyNamespaces(IEnumerable<string> namespaceNames, out IReadOnlyCollection<string>? missingNamespaces)
    {
        var known = ScriptTypes.Namespaces.ToHashSet();
        var requested = namespaceNames.Except(AddedNamespaces).ToLookup(known.Contains);
        AddedNamespaces.AddRange(requested[true]);
        missingNamespaces = requested[false].Any() ? [.. requested[false]] : null;
    }

    /// <summary>Forgets the added namespaces and names.</summary>
    public static void ClearAssemblyNamespaces()
    {
        AddedNamespaces.Clear();
        CustomMappedTypes.Clear();
    }

    public static void MapType(string typeName, Type type) => CustomMappedTypes[typeName] = type;

    /// <param name="fullName">With its namespace.</param>
    public static Type? FindTypeInAssemblies(string fullName) => ScriptTypes.Find(fullName);

    /// <summary>The type's keyword, or its name without the namespace.</summary>
    public static string ShortNameOf(Type type) => MappedKeywordTypes.FirstOrDefault(keyword => keyword.Value == type).Key ?? type.Name;

    /// <summary>The most specific type that values of both types have.</summary>
    public static Type? FindSharedType(Type? type1, Type? type2)
    {
        if (type1 is null || type2 is null || type1 == type2)
            return type1 ?? type2;
        if (WithBaseTypes(type1).Intersect(WithBaseTypes(type2)).FirstOrDefault() is { } sharedBase)
            return sharedBase;
        if (type1.IsInterface && type2.IsAssignableTo(type1))
            return type1;
        if (type2.IsInterface && type1.IsAssignableTo(type2))
            return type2;

        return type1.GetInterfaces().Intersect(type2.GetInterfaces()).FirstOrDefault() ?? typeof(object);
    }

    /// <summary>The type itself, its base, and so on up to object.</summary>
    internal static IEnumerable<Type> WithBaseTypes(Type type)
    {
        for (var level = type; level is not null; level = level.BaseType)
            yield return level;
    }
}
