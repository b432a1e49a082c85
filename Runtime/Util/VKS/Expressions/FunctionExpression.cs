using Lattix.Util.VKS.Parser;

namespace Lattix.Util.VKS.Expressions;

/// <summary>A call of a function or method with any parameters. Calls of plain functions become lighter nodes.</summary>
public abstract class FunctionExpression(
    ScriptFunction function, bool constant, IEvaluatorExpression[] args, Type returnType, IEvaluatorExpression? target)
    : IEvaluatorExpression
{
    private static readonly Type[] NodesByOperandCount =
        [typeof(NullaryExpression<>), typeof(UnaryExpression<,>), typeof(BinaryExpression<,,>), typeof(TernaryExpression<,,,>)];

    private static readonly Type[] FunctionsByOperandCount = [typeof(Func<>), typeof(Func<,>), typeof(Func<,,>), typeof(Func<,,,>)];

    public bool IsConstant => constant && args.All(static arg => arg.IsConstant);

    /// <summary>The node for one call. Arguments that do not fit give a node of the default value.</summary>
    /// <param name="args">Taken over; some may be replaced by conversions.</param>
    /// <param name="target">The object that a method runs on.</param>
    /// <param name="returnType">Where the function's own result type is less exact.</param>
    public static IEvaluatorExpression CreateFunctionExpression(
        ScriptFunction function, bool logErrors, bool constant, IEvaluatorExpression[] args, IEvaluatorExpression? target = null, Type? returnType = null)
    {
        if (args.Length < function.Parameters.Length)
        {
            ExpressionParser.Warn(logErrors, "Parameter list length does not match argument count");
            return new DefaultExpression<double>();
        }

        var ownResult = function.ReturnType == typeof(void) ? typeof(object) : function.ReturnType;
        var result = returnType ?? ownResult;
        for (var i = 0; i < function.Parameters.Length; i++)
        {
            var parameter = function.Parameters[i];
            if (Fit(args[i], parameter) is not { } fitting)
            {
                ExpressionParser.Warn(logErrors, $"Argument type ({args[i].GetReturnType()}) is not valid for the argument specified ({parameter})");
                return GenericClassInstantiator.CreateGenericInstance(typeof(DefaultExpression<>), [result]);
            }

            args[i] = fitting;
        }

        var isSimple = target is null && result == function.ReturnType && !function.ReplacesContext && !function.Parameters.Any(TakesNodes);
        return isSimple && CreateSimpleCall(function, constant, args) is { } simple
            ? simple
            : GenericClassInstantiator.CreateGenericInstance(typeof(GenericFunctionExpression<>), [result], function, constant, args, target);
    }

    public object? GetValue(EvaluatorVariables? context = null) => GetValue(ref context);

    public object? GetValue(ref EvaluatorVariables? context)
    {
        var first = function.TakesContext ? 1 : 0;
        var fixedCount = function.Parameters.Length;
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

        var result = function.Invoke(target?.GetValue(ref context), values);
        if (function.ReplacesContext)
            context = (EvaluatorVariables?)values[0];
        return result;
    }

    public Type GetReturnType() => returnType;

    public IEvaluatorExpression Condense()
    {
        if (IsConstant)
            return GenericClassInstantiator.CreateGenericInstance(typeof(ConstantExpression<>), [returnType], GetValue());

        var condensed = Array.ConvertAll(args, static arg => arg.Condense());
        return CreateFunctionExpression(function, logErrors: false, constant: false, condensed, target, returnType);
    }

    public override string ToString() => $"{(target is null ? "" : $"{target}=>")}{function.Name}({string.Join(", ", (object[])args)})";

    /// <summary>A function that wants a node gets the argument unevaluated.</summary>
    private static bool TakesNodes(Type parameter) => parameter != typeof(object) && parameter.IsAssignableFrom(typeof(IEvaluatorExpression));

    private static object? ValueFor(Type parameter, IEvaluatorExpression arg, ref EvaluatorVariables? context) =>
        TakesNodes(parameter) ? arg : arg.GetValue(ref context);

    /// <summary>The argument as the parameter takes it, or null when it does not.</summary>
    private static IEvaluatorExpression? Fit(IEvaluatorExpression arg, Type parameter)
    {
        var type = arg.GetReturnType();
        if (type == parameter || TakesNodes(parameter))
            return arg;
        if (type is not null && type.IsAssignableTo(parameter))
            return GenericClassInstantiator.CreateGenericInstance(typeof(ConversionExpression<>), [parameter], arg, true);

        return ConstantNarrowing.ConstNumericDowncastFromDouble(parameter, arg);
    }

    private static IEvaluatorExpression? CreateSimpleCall(ScriptFunction function, bool constant, IEvaluatorExpression[] args)
    {
        List<Type> types = [.. function.Parameters];
        List<object?> operands = [.. args.Take(types.Count)];
        if (function.TakesContext)
        {
            types.Insert(0, typeof(EvaluatorVariables));
            operands.Insert(0, ContextExpression.Instance);
        }

        if (function.ListElement is { } element)
        {
            types.Add(element.MakeArrayType());
            operands.Add(GenericClassInstantiator.CreateGenericInstance(typeof(ArrayExpression<>), [element], [args[function.Parameters.Length..]]));
        }

        var count = operands.Count;
        if (count >= NodesByOperandCount.Length)
            return null;

        Type[] signature = [.. types, function.ReturnType];
        operands.Insert(0, function.As(FunctionsByOperandCount[count].MakeGenericType(signature)));
        operands.Add(constant);
        return GenericClassInstantiator.CreateGenericInstance(NodesByOperandCount[count], signature, [.. operands]);
    }
}

/// <inheritdoc/>
public sealed class GenericFunctionExpression<T>(ScriptFunction function, bool constant, IEvaluatorExpression[] args, IEvaluatorExpression? target)
    : FunctionExpression(function, constant, args, typeof(T), target), ITypedEvaluatorExpression<T>
{
    T? ITypedEvaluatorExpression<T>.GetValue(EvaluatorVariables? context) => (T?)GetValue(ref context);

    T? ITypedEvaluatorExpression<T>.GetValue(ref EvaluatorVariables? context) => (T?)GetValue(ref context);

    ITypedEvaluatorExpression<T> ITypedEvaluatorExpression<T>.Condense() => (ITypedEvaluatorExpression<T>)Condense();
}
