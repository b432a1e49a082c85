using System.Reflection;
using System.Text.RegularExpressions;

namespace Lattix.Util.VKS.Expressions;

/// <summary>A function or method as formulas call it.</summary>
public sealed partial class ScriptFunction
{
    private readonly MethodInfo method;
    private readonly MethodInvoker invoker;

    /// <param name="function">May take the evaluating context first, and an array last, which collects all further arguments.</param>
    public ScriptFunction(Delegate function)
        : this(function.GetType().GetMethod("Invoke")!)
    {
        Function = function;
        Name = function.Method.Name;
        if (Parameters is [.., { IsArray: true } list])
        {
            ListElement = list.GetElementType();
            Parameters = Parameters[..^1];
        }
    }

    public ScriptFunction(MethodInfo method)
    {
        this.method = method;
        invoker = MethodInvoker.Create(method);
        Name = method.Name;
        Parameters = [.. method.GetParameters().Select(static parameter => parameter.ParameterType)];
        if (Parameters is [var first, ..] && (first.IsByRef ? first.GetElementType() : first) == typeof(EvaluatorVariables))
        {
            TakesContext = true;
            ReplacesContext = first.IsByRef;
            Parameters = Parameters[1..];
        }
    }

    public string Name { get; }

    /// <summary>Null for a method.</summary>
    public Delegate? Function { get; }

    public Type ReturnType => method.ReturnType;

    /// <summary>Those that a call supplies one by one.</summary>
    public Type[] Parameters { get; }

    /// <summary>What the array at the end of the parameters collects; null when there is none.</summary>
    public Type? ListElement { get; }

    /// <summary>The first parameter is the evaluating context, which no call supplies.</summary>
    public bool TakesContext { get; }

    /// <summary>The function may leave another context in the place of the one it gets.</summary>
    public bool ReplacesContext { get; }

    /// <param name="target">The object that a method runs on.</param>
    public object? Invoke(object? target, Span<object?> arguments)
    {
        if (target is string searched)
            ScriptRun.CountText(searched.Length);
        if (Name == nameof(ToString) && arguments is [string format, ..] && HugePrecision().IsMatch(format))
            throw new InvalidOperationException("A formula cannot format a number with a thousand digits or more.");

        var result = invoker.Invoke(Function ?? target, arguments);
        if (result is string made)
            ScriptRun.CountText(made.Length);
        return result;
    }

    /// <summary>The function or static method as a delegate of the given type.</summary>
    public Delegate As(Type type) =>
        Function is null ? method.CreateDelegate(type)
        : Function.GetType() == type ? Function
        : method.CreateDelegate(type, Function);

    [GeneratedRegex("^[A-Za-z]0*[1-9][0-9]{3}")]
    private static partial Regex HugePrecision();
}
