using System.Buffers;
using System.Collections;
using Lattix.Util.Collections;

namespace Lattix.Util.VKS;

/// <summary>
/// What formulas are evaluated against: numeric variables, and named values of any kind whose names formulas write with a
/// leading "$". What a context lacks, formulas look up in the global one.
/// </summary>
public sealed class EvaluatorVariables : IEnumerable<KeyValuePair<string, VariableValue>>
{
    private static readonly SearchValues<char> InvalidCharacterSet = SearchValues.Create(InvalidCharacters);

    private const string InvalidCharacters = " @~!%^&*()-+=/<>|,";

    /// <summary>Variables whose value is being computed right now, so that one that refers to itself ends.</summary>
    private readonly List<string> equatingVariables = [];

    /// <summary>A program can meet the same loop thousands of times, and one warning says it all.</summary>
    private HashSet<string>? reportedLoops;

    private readonly OrderedDictionary<string, VariableValue> variables = [];
    private OrderedDictionary<string, object?>? arbitraryContext;

    /// <summary>The built-in variables; only the global context has them.</summary>
    private HashSet<string>? reservedNames;

    public EvaluatorVariables(EvaluatorVariables? other = null) => AddFrom(other);

    /// <summary>The global context with the built-in variables.</summary>
    public static EvaluatorVariables Instance => World.State<GlobalContext>().Variables;

    /// <summary>Reads 0 for a variable that this context lacks; a formula read this way sees only global variables.</summary>
    public double this[string name]
    {
        get
        {
            EvaluatorVariables? none = null;
            return GetValue(name, ref none);
        }
        set => SetVariable(name, value);
    }

    public void SetVariable(string name, VariableValue value)
    {
        CheckName(name);
        variables[name] = value;
    }

    public void SetVariable(string name, VariableGetter getter) => SetVariable(name, new DelegateVariableValue(getter));

    public void SetVariable(string name, ContextVariableGetter getter) => SetVariable(name, new DelegateContextVariableValue(getter));

    public void Add(string name, VariableValue value) => SetVariable(name, value);

    public void Add(string name, VariableGetter getter) => SetVariable(name, getter);

    public void Add(string name, ContextVariableGetter getter) => SetVariable(name, getter);

    /// <param name="secondaryContext">What the reading formula is evaluated against; formulas stored here see its variables.</param>
    public double GetValue(string name, ref EvaluatorVariables? secondaryContext) =>
        TryGetValue(name, ref secondaryContext, out var value) ? value : 0.0;

    public void RemoveVariable(string name)
    {
        CheckReserved(name);
        variables.Remove(name);
    }

    public VariableValue? GetVariable(string name) => variables.GetValueOrDefault(name);

    /// <summary>Asks this context alone, not the global one.</summary>
    public bool HasVariable(string name) => variables.ContainsKey(name);

    /// <summary>True only for the built-in constants of the global context: no other variable may be folded into a formula.</summary>
    public bool IsVariableConstant(string name) =>
        reservedNames is not null && reservedNames.Contains(name) && GetVariable(name) is { IsConstant: true };

    /// <summary>Removes everything but the built-in variables.</summary>
    public void Clear()
    {
        arbitraryContext = null;
        if (reservedNames is null)
        {
            variables.Clear();
            return;
        }

        foreach (var (name, _) in this.ToArray())
        {
            if (!reservedNames.Contains(name))
                variables.Remove(name);
        }
    }

    /// <summary>Takes over all variables and context values of the other context, replacing those of the same name.</summary>
    public void AddFrom(EvaluatorVariables? other)
    {
        if (other is null)
            return;

        foreach (var (name, value) in other.variables)
            variables[name] = value;
        if (other.arbitraryContext is null)
            return;

        foreach (var (key, value) in other.arbitraryContext)
            SetContextValue(key, value);
    }

    public void SetContextValue(string key, object? value) => (arbitraryContext ??= [])[key] = value;

    /// <summary>The value as T, converted when it has another type; the default when there is none or it does not convert.</summary>
    public T? GetContextValue<T>(string key, T? defaultValue = default) =>
        arbitraryContext is not null && arbitraryContext.TryGetValue(key, out var value) && value is T typed
            ? typed
            : arbitraryContext.Get(key, defaultValue);

    public void RemoveContextValue(string key)
    {
        arbitraryContext?.Remove(key);
        if (arbitraryContext is { Count: 0 })
            arbitraryContext = null;
    }

    public bool HasContextValue(string key) => arbitraryContext?.ContainsKey(key) ?? false;

    public Type GetContextValueType(string key) =>
        arbitraryContext is not null && arbitraryContext.TryGetValue(key, out var value) && value is not null
            ? value.GetType()
            : typeof(object);

    /// <summary>In the order of adding; null when there are none.</summary>
    public IReadOnlyDictionary<string, object?>? GetAllContextValues() => arbitraryContext;

    public IEnumerator<KeyValuePair<string, VariableValue>> GetEnumerator() => variables.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Takes over the changes that a copy of this context has seen; what is new there stays there.</summary>
    internal void UpdateFrom(EvaluatorVariables copy)
    {
        foreach (var (name, value) in copy.variables)
        {
            if (HasVariable(name) && reservedNames?.Contains(name) != true)
                variables[name] = value;
        }

        foreach (var (key, value) in copy.arbitraryContext ?? [])
        {
            if (HasContextValue(key))
                SetContextValue(key, value);
        }
    }

    /// <summary>False when this context lacks the variable.</summary>
    internal bool TryGetValue(string name, ref EvaluatorVariables? secondaryContext, out double value)
    {
        if (!variables.TryGetValue(name, out var variable))
        {
            value = 0.0;
            return false;
        }

        value = variable.IsConstant ? variable.CurrentValue : Compute(name, variable, ref secondaryContext);
        return true;
    }

    private static void ValidateVariableName(string name)
    {
        if (string.IsNullOrEmpty(name))
            throw new ArgumentException("Zero-length variable name.", nameof(name));
        if (!char.IsLetter(name[0]) && name[0] != '_')
            throw new ArgumentException("Invalid variable name. Variable names must start with a letter or underscore.", nameof(name));
        if (name.AsSpan().ContainsAny(InvalidCharacterSet))
            throw new ArgumentException(
                $"Invalid variable name. Variable names cannot contain any of the following characters: \"{InvalidCharacters}\""
            );
    }

    private void CheckName(string name)
    {
        ValidateVariableName(name);
        CheckReserved(name);
    }

    private void CheckReserved(string name)
    {
        if (reservedNames is not null && reservedNames.Contains(name) && HasVariable(name))
            throw new ArgumentException($"The variable name {name} is reserved.", name);
    }

    private double Compute(string name, VariableValue variable, ref EvaluatorVariables? secondaryContext)
    {
        if (equatingVariables.Contains(name))
        {
            if ((reportedLoops ??= []).Add(name))
                EngineLog.Warning($"loop detected evaluating variable \"{name}\"");
            return 0.0;
        }

        equatingVariables.Add(name);
        try
        {
            return variable.GetCurrentValue(ref secondaryContext);
        }
        finally
        {
            equatingVariables.Remove(name);
        }
    }

    private sealed class GlobalContext
    {
        public GlobalContext()
        {
            BuiltInVariables.AddTo(Variables);
            Variables.reservedNames = [.. Variables.Select(static variable => variable.Key)];
        }

        public EvaluatorVariables Variables { get; } = new();
    }
}
