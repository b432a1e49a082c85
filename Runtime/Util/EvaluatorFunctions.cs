namespace Lattix.Util;

/// <summary>The functions that formulas call by names beginning with "@": the built-in ones and those that other code adds.</summary>
public static class EvaluatorFunctions
{
    private static readonly Dictionary<string, FunctionProperties> AllFunctionProperties = [];

    /// <param name="function">May take the evaluating context as its first parameter and an array as its last, which collects all further arguments.</param>
    /// <param name="constant">Equal arguments always give the same result, so that calls with constant ones are computed while parsing.</param>
    /// <param name="returnType">Where the function's own result type is less exact.</param>
    public static void AddFunction(string name, Delegate function, bool constant, Type? returnType) => throw new NotImplementedException();

    public static bool RemoveFunction(string name) => AllFunctionProperties.Remove(name);

    public static bool HasFunction(string name) => AllFunctionProperties.ContainsKey(name);

    /// <param name="ArgumentCount">How many arguments a call must give at least.</param>
    /// <param name="Varargs">The last parameter collects all further arguments.</param>
    public sealed record FunctionProperties(Delegate Function, Type ReturnType, int ArgumentCount, bool Varargs, bool Constant);
}
