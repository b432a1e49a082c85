using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using Lattix.Util.VKS.Statements;

namespace Lattix.Util.VKS.Parser;

/// <summary>
/// The types that formulas may name and the members they may use. Formulas arrive from outside, so whatever is not
/// registered here is out of their reach. Only a type's own public members count: register its base, too, where those are wanted.
/// </summary>
public static class ScriptTypes
{
    private const BindingFlags Own = BindingFlags.Public | BindingFlags.DeclaredOnly;

    /// <summary>The members that formulas may use; null for all.</summary>
    private static readonly Dictionary<Type, string[]?> membersByType = new()
    {
        [typeof(object)] = ["ToString", "Equals"],
        [typeof(string)] = ["Length", "Contains", "StartsWith", "EndsWith", "IndexOf", "Substring", "Trim", "ToUpper", "ToLower"],
        [typeof(Math)] = null,
        [typeof(DateTime)] = null,
        [typeof(TimeSpan)] = null,
        [typeof(DayOfWeek)] = null,
        [typeof(Vector2)] = null,
        [typeof(Vector3)] = null,
        [typeof(Color)] = null,
        [typeof(Array)] = ["Length"],
        [typeof(ICollection)] = ["Count"],
        [typeof(IReadOnlyCollection<>)] = ["Count"],
        [typeof(List<>)] = ["Count", "Contains", "IndexOf"],
        [typeof(Dictionary<,>)] = ["Count", "ContainsKey"],
        [typeof(FunctionStatement)] = [],
    };

    private static readonly Dictionary<string, Type> typesByName = membersByType.Keys.ToDictionary(static type => type.FullName!);

    private static readonly HashSet<Type> ReadOnlyTypes = [];

    public static IEnumerable<string> Namespaces => typesByName.Values.Select(static type => type.Namespace ?? "").Distinct();

    /// <param name="members">The names of the members that formulas may use, "new" for the constructors; all public ones when none is given.</param>
    public static void Register(Type type, params string[] members)
    {
        membersByType[type] = members is [] ? null : members;
        typesByName[type.FullName!] = type;
    }

    /// <summary>Opens the type's own public fields and properties for reading, and none of its methods.</summary>
    public static void RegisterReadOnly(Type type)
    {
        var members = type.GetMembers(Own | BindingFlags.Instance).Where(member => member is FieldInfo or PropertyInfo);
        Register(type, [.. members.Select(member => member.Name)]);
        ReadOnlyTypes.Add(type);
    }

    /// <summary>Null unless exactly one registered type has this name.</summary>
    public static Type? FindByShortName(string name) =>
        typesByName.Values.Where(type => type.Name == name).ToArray() is [var only] ? only : null;

    /// <param name="name">With its namespace; the name of its module may follow after a comma.</param>
    public static Type? Find(string name)
    {
        var comma = name.IndexOf(',');
        if (comma < 0)
            return typesByName.GetValueOrDefault(name);

        var type = typesByName.GetValueOrDefault(name[..comma].Trim());
        return type?.Assembly.GetName().Name == name[(comma + 1)..].Trim() ? type : null;
    }

    /// <summary>Searches the type, then its bases and interfaces, the nearest first.</summary>
    /// <param name="kind">Instance members, static ones or both.</param>
    public static MemberInfo? FindFieldOrProperty(Type type, string name, BindingFlags kind)
    {
        foreach (var level in WithBasesAndInterfaces(type))
        {
            if (!IsOpen(level, name))
                continue;
            if (level.GetField(name, Own | kind) is { } field)
                return field;
            if (level.GetProperties(Own | kind).FirstOrDefault(property => property.Name == name && CanRead(property)) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>The type's own methods of that name.</summary>
    public static IEnumerable<MethodInfo> FindMethods(Type type, string name, BindingFlags kind) =>
        IsOpen(type, name) ? type.GetMethods(Own | kind).Where(method => method.Name == name && !method.IsSpecialName) : [];

    public static IEnumerable<ConstructorInfo> FindConstructors(Type type) => IsOpen(type, "new") ? type.GetConstructors() : [];

    /// <summary>False also for what can be set only while an object is being made.</summary>
    public static bool CanWrite(PropertyInfo property) =>
        property.SetMethod is { IsPublic: true } setter
        && !ReadOnlyTypes.Contains(property.DeclaringType!)
        && !setter.ReturnParameter.GetRequiredCustomModifiers().Contains(typeof(IsExternalInit));

    public static bool CanWrite(FieldInfo field) =>
        field is { IsInitOnly: false, IsLiteral: false } && !ReadOnlyTypes.Contains(field.DeclaringType!);

    private static bool CanRead(PropertyInfo property) => property.GetMethod is { IsPublic: true } && property.GetIndexParameters() is [];

    private static bool IsOpen(Type type, string member) =>
        membersByType.TryGetValue(type.IsGenericType ? type.GetGenericTypeDefinition() : type, out var members)
        && (members is null || members.Contains(member));

    private static IEnumerable<Type> WithBasesAndInterfaces(Type type)
    {
        var levels = new List<Type> { type };
        for (var i = 0; i < levels.Count; i++)
        {
            yield return levels[i];
            if (levels[i].BaseType is { } parent)
                levels.Add(parent);
            levels.AddRange(levels[i].GetInterfaces().Except(levels));
        }
    }
}
