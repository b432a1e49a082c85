/*
 * Calls a ScriptFunction by packing its arguments into one object array in the order that the
 * function declares: the context if it takes one, the fixed parameters, then one array for the
 * rest. Arguments are evaluated from left to right through the same context reference, and the
 * target only after them.
 */
namespace Lattix.Util.VKS.Expressions;

/// <summary>A call of a function or method with any parameters. Calls of plain functions are lighter nodes.</summary>
/// <param name="target">The object that a method runs on.</param>
public sealed class GenericFunctionExpression<T>(
    ScriptFunction function,
    bool constant,
    IEvaluatorExpression[] args,
    IEvaluatorExpression? target
) : AbstractEvaluatorExpression<T>
{
    public override bool IsConstant => constant && args.All(static arg => arg.IsConstant);

    public override T? GetValue(ref EvaluatorVariables? context)
    {
        var first = function.TakesContext ? 1 : 0;
        var fixedCount = function.Parameters.Length;
        // With a context, one fixed parameter and a list, four arguments fill three slots, the
        // last of which holds an array of three.
        var values = new object?[first + fixedCount + (function.ListElement is null ? 0 : 1)];
        if (function.TakesContext)
            values[0] = context ??= new EvaluatorVariables();

        for (var i = 0; i < fixedCount; i++)
            values[first + i] = ValueFor(function.Parameters[i], args[i], ref context);

        if (function.ListElement is { } element)
        {
            var list = Array.CreateInstance(element, args.Length - fixedCount);
            for (var i = 0; i < list.Length; i++)
                list.SetValue(ValueFor(element, args[fixedCount + i], ref context), i);
            values[^1] = list;
        }

        // The invoker writes a by-ref argument back into values, so a context that the function
        // replaced is found in slot 0 afterwards.
        var result = function.Invoke(target?.GetValue(ref context), values);
        if (function.ReplacesContext)
            context = (EvaluatorVariables?)values[0];
        // Unboxing null to a value type would throw, so a null result becomes the default.
        return result is null ? default : (T)result;
    }

    public override string ToString() => $"{(target is null ? "" : $"{target}=>")}{function.Name}({string.Join(", ", (object[])args)})";

    protected override ITypedEvaluatorExpression<T> CreateNonConstant()
    {
        var condensed = Array.ConvertAll(args, static arg => arg.Condense());
        return (ITypedEvaluatorExpression<T>)
            FunctionExpression.CreateFunctionExpression(function, logErrors: false, constant: false, condensed, target, typeof(T));
    }

    /// <summary>
    /// A parameter that takes nodes receives the argument unevaluated, which leaves it to the
    /// function whether and when to evaluate it.
    /// </summary>
    private static object? ValueFor(Type parameter, IEvaluatorExpression arg, ref EvaluatorVariables? context) =>
        FunctionExpression.TakesNodes(parameter) ? arg : arg.GetValue(ref context);
}
