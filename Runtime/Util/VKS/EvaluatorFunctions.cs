using Lattix.Util.Maths;
using Lattix.Util.VKS.Expressions;
using Lattix.Util.VKS.Parser;

namespace Lattix.Util.VKS;

/// <summary>The functions that formulas call by names beginning with "@": the built-in ones and those that other code adds.</summary>
public static class EvaluatorFunctions
{
    private static readonly Dictionary<string, FunctionProperties> AllFunctionProperties = CreateBuiltIns();

    private static readonly Dictionary<string, FunctionProperties>.AlternateLookup<ReadOnlySpan<char>> PropertiesBySpan =
        AllFunctionProperties.GetAlternateLookup<ReadOnlySpan<char>>();

    /// <param name="function">May take the evaluating context as its first parameter and an array as its last, which collects all further arguments.</param>
    /// <param name="constant">Equal arguments always give the same result, so that calls with constant ones are computed while parsing.</param>
    /// <param name="returnType">Where the function's own result type is less exact.</param>
    /// <exception cref="ArgumentException">The name is taken or no function name.</exception>
    public static void AddFunction(string name, Delegate function, bool constant, Type? returnType = null)
    {
        CheckFunctionName(name);
        AllFunctionProperties.Add(name, new FunctionProperties(new ScriptFunction(function), constant, returnType));
    }

    public static bool RemoveFunction(string name) => AllFunctionProperties.Remove(name);

    /// <summary>Whether the text has the form of a function's name; the function need not exist.</summary>
    public static bool ValidFunctionName(ReadOnlySpan<char> name) => name is ['@', _, ..] && !name.ContainsAny("$ ()");

    public static bool HasFunction(string name) => AllFunctionProperties.ContainsKey(name);

    public static FunctionProperties GetFunctionProperties(string name) => AllFunctionProperties[name];

    /// <summary>The choice at the index, or the nearest one.</summary>
    public static double SwitchDouble(double index, params double[] choices) => Switch(index, choices);

    /// <inheritdoc cref="SwitchDouble"/>
    public static string SwitchString(double index, params string[] choices) => Switch(index, choices);

    internal static bool TryGetFunctionProperties(ReadOnlySpan<char> name, [NotNullWhen(true)] out FunctionProperties? properties) =>
        PropertiesBySpan.TryGetValue(name, out properties);

    private static T Switch<T>(double index, T[] choices) => choices[(int)Mathd.Clamp(index, 0.0, choices.Length - 1)];

    private static void CheckFunctionName(string name)
    {
        if (name is null)
            throw new NullReferenceException("No function name provided");
        if (HasFunction(name))
            throw new ArgumentException($"Function{name} is already defined");
        if (name is not ['@', _, ..])
            throw new ArgumentException("Function names must begin with an @ followed by at least one other character", nameof(name));
        if (name.Contains('$'))
            throw new ArgumentException("Function names must not contain the '$' special character");
        if (name.Contains(' '))
            throw new ArgumentException("Function names cannot contain a space character");
        if (name.AsSpan().ContainsAny('(', ')'))
            throw new ArgumentException("Function names cannot contain a parenthesis character");
    }

    private static Dictionary<string, FunctionProperties> CreateBuiltIns()
    {
        var functions = new Dictionary<string, FunctionProperties>();
        Add("@rand", static () => (double)SeededRandom.Shared.NextSingle(), constant: false);
        AddOne("@abs", Math.Abs);
        AddOne("@floor", Math.Floor);
        AddOne("@ceil", Math.Ceiling);
        AddOne("@sqrt", Math.Sqrt);
        AddOne("@sin", Math.Sin);
        AddOne("@cos", Math.Cos);
        AddOne("@tan", Math.Tan);
        AddOne("@asin", Math.Asin);
        AddOne("@acos", Math.Acos);
        AddOne("@atan", Math.Atan);
        AddOne("@sinh", Math.Sinh);
        AddOne("@cosh", Math.Cosh);
        AddOne("@tanh", Math.Tanh);
        AddOne("@exp", Math.Exp);
        AddOne("@sign", static x => Math.Sign(x));
        AddOne("@round", Math.Round);
        AddOne("@log10", Math.Log10);
        AddOne("@ln", Math.Log);
        AddOne("@isNaN", static x => double.IsNaN(x) ? 1.0 : 0.0);
        AddOne("@isInfinity", static x => double.IsInfinity(x) ? 1.0 : 0.0);
        AddOne("@isPositiveInfinity", static x => double.IsPositiveInfinity(x) ? 1.0 : 0.0);
        AddOne("@isNegativeInfinity", static x => double.IsNegativeInfinity(x) ? 1.0 : 0.0);
        AddOne("@gamma", MathUtilities.Gamma);
        AddOne("@logGamma", MathUtilities.LogGamma);
        AddOne("@simplex", static x => MathUtilities.SimplexNoise1D((float)x));
        AddTwo("@min", Math.Min);
        AddTwo("@max", Math.Max);
        AddTwo("@atan2", Math.Atan2);
        AddTwo("@log", Math.Log);
        AddTwo("@pingPong", Mathd.PingPong);
        AddTwo("@repeat", Mathd.Repeat);
        AddTwo("@roundMult", MathUtilities.RoundMultiple);
        AddTwo("@simplex2d", static (x, y) => MathUtilities.SimplexNoise2D((float)x, (float)y));
        AddThree("@clamp", Mathd.Clamp);
        AddThree("@lerp", Mathd.Lerp);
        AddThree("@inverseLerp", Mathd.InverseLerp);
        AddThree("@isInRange", static (value, min, max) => value <= max && value >= min ? 1.0 : 0.0);
        AddThree("@simplex3d", static (x, y, z) => MathUtilities.SimplexNoise3D((float)x, (float)y, (float)z));
        Add("@switch", SwitchDouble);
        Add("@switchStr", SwitchString);
        Add("@getType", static (string name) => TypeFinder.FindTypeByName(name), constant: false);
        Add("@getContextValue", GetContextValue, constant: false);
        return functions;

        void Add(string name, Delegate function, bool constant = true) => functions[name] = new(new ScriptFunction(function), constant);
        void AddOne(string name, Func<double, double> function) => Add(name, function);
        void AddTwo(string name, Func<double, double, double> function) => Add(name, function);
        void AddThree(string name, Func<double, double, double, double> function) => Add(name, function);
    }

    private static object? GetContextValue(EvaluatorVariables context, string key) =>
        context.GetContextValue<object>(key.StartsWith('$') ? key : $"${key}");

    /// <summary>What the parser knows of a function.</summary>
    public sealed record FunctionProperties(ScriptFunction Function, bool Constant, Type? DeclaredReturnType = null)
    {
        public Type ReturnType => DeclaredReturnType ?? Function.ReturnType;

        /// <summary>How many arguments a call must give at least.</summary>
        public int ArgumentCount => Function.Parameters.Length;

        /// <summary>A call may give more arguments, which the last parameter collects.</summary>
        public bool Varargs => Function.ListElement is not null;
    }
}
