namespace Lattix.Util.VKS.Parser;

/// <content>
/// A formula may use a context value that does not exist yet while the formula is parsed, but operators go by the types of
/// their operands. So the parser remembers under which type each name was last seen.
/// </content>
public static partial class ExpressionParser
{
    private static readonly Dictionary<string, Type> suspectedContextValueTypes = [];

    /// <summary>Normally each parse forgets what earlier ones have seen. Setting this to true forgets at once.</summary>
    public static bool ShouldClearSuspectedContextValueTypes
    {
        get;
        set
        {
            field = value;
            if (value)
                suspectedContextValueTypes.Clear();
        }
    } = true;

    /// <param name="key">With its leading "$".</param>
    /// <param name="type">Null forgets the name.</param>
    public static void SetSuspectedContextValueType(string key, Type? type)
    {
        if (type is null)
            suspectedContextValueTypes.Remove(key);
        else
            suspectedContextValueTypes[key] = type;
    }

    /// <summary>For a name that was not seen, the type of the global context's value.</summary>
    public static Type GetSuspectedContextValueType(string key) =>
        suspectedContextValueTypes.GetValueOrDefault(key) ?? EvaluatorVariables.Instance.GetContextValueType(key);

    /// <summary>Until the result is disposed, parses know the types of the context's present values and those that earlier ones have seen.</summary>
    public static TypeMemory RememberContextValueTypes(EvaluatorVariables? context = null)
    {
        var memory = new TypeMemory(ShouldClearSuspectedContextValueTypes);
        ShouldClearSuspectedContextValueTypes = false;
        foreach (var (key, value) in context?.GetAllContextValues() ?? new Dictionary<string, object?>())
        {
            if (value is not null)
                SetSuspectedContextValueType(key, value.GetType());
        }

        return memory;
    }

    /// <param name="clearedBefore">Whether parses forgot the types until now, and will again.</param>
    public readonly ref struct TypeMemory(bool clearedBefore)
    {
        public void Dispose() => ShouldClearSuspectedContextValueTypes = clearedBefore;
    }
}
