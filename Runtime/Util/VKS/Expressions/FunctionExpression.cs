/*
 * Turns a function and its argument nodes into the node that performs the call.
 * CreateFunctionExpression first tries the short way for doubles, then fits each argument to its
 * parameter, and then picks a simple node or, failing that, a GenericFunctionExpression. Arguments
 * that cannot be fitted lead to a warning and a DefaultExpression, not an exception.
 */
using Lattix.Util.VKS.Parser;

namespace Lattix.Util.VKS.Expressions;

/// <summary>Makes the nodes that call functions and methods.</summary>
public static class FunctionExpression
{
    /// <summary>
    /// The operand count is the index, so this table and FunctionsByOperandCount have to stay in
    /// step: entry 2 is BinaryExpression here and a Func of two arguments there. The table's length
    /// also sets the limit in CreateSimpleCall.
    /// </summary>
    private static readonly Type[] NodesByOperandCount =
    [
        typeof(NullaryExpression<>),
        typeof(UnaryExpression<,>),
        typeof(BinaryExpression<,,>),
        typeof(TernaryExpression<,,,>),
    ];

    private static readonly Type[] FunctionsByOperandCount = [typeof(Func<>), typeof(Func<,>), typeof(Func<,,>), typeof(Func<,,,>)];

    /// <summary>The node for one call. Arguments that do not fit give a node of the default value.</summary>
    /// <param name="args">Taken over; some may be replaced by conversions.</param>
    /// <param name="target">The object that a method runs on.</param>
    /// <param name="returnType">Where the function's own result type is less exact.</param>
    public static IEvaluatorExpression CreateFunctionExpression(
        ScriptFunction function,
        bool logErrors,
        bool constant,
        IEvaluatorExpression[] args,
        IEvaluatorExpression? target = null,
        Type? returnType = null
    )
    {
        // This may run before the checks below because its patterns already prove the count and
        // types of the arguments.
        if ((returnType ?? typeof(double)) == typeof(double) && CreateNumberCall(function, constant, args) is { } numberCall)
            return numberCall;

        // Only too few arguments are refused; further ones may be the items of a function with a
        // ListElement.
        if (args.Length < function.Parameters.Length)
        {
            ExpressionParser.Warn(logErrors, "Parameter list length does not match argument count");
            return new DefaultExpression<double>();
        }

        // A void function counts as yielding object. That differs from its declared return type,
        // so it never takes the simple way.
        var ownResult = function.ReturnType == typeof(void) ? typeof(object) : function.ReturnType;
        var result = returnType ?? ownResult;
        for (var i = 0; i < function.Parameters.Length; i++)
        {
            var parameter = function.Parameters[i];
            if (Fit(args[i], parameter) is not { } fitting)
            {
                ExpressionParser.Warn(
                    logErrors,
                    $"Argument type ({args[i].GetReturnType()}) is not valid for the argument specified ({parameter})"
                );
                return GenericClassInstantiator.CreateGenericInstance(typeof(DefaultExpression<>), [result]);
            }

            args[i] = fitting;
        }

        // The simple nodes only pass values to a delegate. They have no place for a target object,
        // a replaced context, an unevaluated argument or a result type other than the declared
        // one.
        var isSimple = target is null && result == function.ReturnType && !function.ReplacesContext && !function.Parameters.Any(TakesNodes);
        return isSimple && CreateSimpleCall(function, constant, args) is { } simple
            ? simple
            : GenericClassInstantiator.CreateGenericInstance(
                typeof(GenericFunctionExpression<>),
                [result],
                function,
                constant,
                args,
                target
            );
    }

    /// <summary>A function that wants a node gets the argument unevaluated.</summary>
    internal static bool TakesNodes(Type parameter) =>
        parameter != typeof(object) && parameter.IsAssignableFrom(typeof(IEvaluatorExpression));

    /// <summary>The argument as the parameter takes it, or null when it does not.</summary>
    private static IEvaluatorExpression? Fit(IEvaluatorExpression arg, Type parameter)
    {
        var type = arg.GetReturnType();
        if (type == parameter || TakesNodes(parameter))
            return arg;
        // The wrapper only changes the node's type: with true as its last argument it casts the
        // value and converts nothing, as for a string passed to an object parameter.
        if (type is not null && type.IsAssignableTo(parameter))
            return GenericClassInstantiator.CreateGenericInstance(typeof(ConversionExpression<>), [parameter], arg, true);

        // What is left can fit only as a constant number, such as 3 for an int parameter.
        return ConstantNarrowing.ConstNumericDowncastFromDouble(parameter, arg);
    }

    /// <summary>The short way for functions of plain numbers, which most calls take.</summary>
    private static IEvaluatorExpression? CreateNumberCall(ScriptFunction function, bool constant, IEvaluatorExpression[] args) =>
        (function.Function, args) switch
        {
            (Func<double, double> f, [ITypedEvaluatorExpression<double> a]) => new UnaryExpression<double, double>(f, a, constant),
            (Func<double, double, double> f, [ITypedEvaluatorExpression<double> a, ITypedEvaluatorExpression<double> b]) =>
                new BinaryExpression<double, double, double>(f, a, b, constant),
            _ => null,
        };

    /// <summary>
    /// Builds the operands in the order the delegate takes them: context, declared parameters, list
    /// array. The context and the array count as operands too, so a function with both and two
    /// parameters has four, which is too many and gives null.
    /// </summary>
    private static IEvaluatorExpression? CreateSimpleCall(ScriptFunction function, bool constant, IEvaluatorExpression[] args)
    {
        List<Type> types = [.. function.Parameters];
        List<object?> operands = [.. args.Take(types.Count)];
        if (function.TakesContext)
        {
            types.Insert(0, typeof(EvaluatorVariables));
            operands.Insert(0, ContextExpression.Instance);
        }

        // Arguments beyond the declared parameters become one array: with one parameter and three
        // arguments it holds the last two. The constant flag is passed as isReusable, so a
        // function marked constant must not keep the array.
        if (function.ListElement is { } element)
        {
            types.Add(element.MakeArrayType());
            operands.Add(
                GenericClassInstantiator.CreateGenericInstance(
                    typeof(ArrayExpression<>),
                    [element],
                    args[function.Parameters.Length..],
                    constant
                )
            );
        }

        // Counted before the delegate and the flag join the list, because the count is the index
        // into both tables.
        var count = operands.Count;
        if (count >= NodesByOperandCount.Length)
            return null;

        Type[] signature = [.. types, function.ReturnType];
        // The list now follows the constructor order of the nodes: function, operands, flag. For a
        // function of a double and an int that returns a bool, the signature is double, int, bool,
        // and it closes both the Func and the BinaryExpression.
        operands.Insert(0, function.As(FunctionsByOperandCount[count].MakeGenericType(signature)));
        operands.Add(constant);
        return GenericClassInstantiator.CreateGenericInstance(NodesByOperandCount[count], signature, [.. operands]);
    }
}
