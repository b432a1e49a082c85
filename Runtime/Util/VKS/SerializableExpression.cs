using Lattix.Saving.Serialization;
using Lattix.Util.VKS.Expressions;
using Lattix.Util.VKS.Parser;

namespace Lattix.Util.VKS;

/// <summary>
/// A formula that configuration stores as text: a price, a reward, a stat or what an ability does. It is parsed at its first use.
/// </summary>
[SerializationInclusionStrategy(InclusionStrategyLevel.None, InclusionStrategyLevel.None)]
public sealed class SerializableExpression : IEquatable<SerializableExpression>
{
    [Serialized]
    private string? expr;
    private string? parsedExpr;
    private IEvaluatorExpression? expression;

    /// <summary>The formula has no value, perhaps because it uses context values whose types were unknown while it was parsed.</summary>
    private bool mayNeedTypes;

    public SerializableExpression() { }

    public SerializableExpression(string? text) => expr = text;

    public string? Expr => expr;

    public bool IsEmpty => string.IsNullOrWhiteSpace(expr);

    /// <summary>Not-a-number for a text that does not parse.</summary>
    public IEvaluatorExpression Expression
    {
        get
        {
            if (expression is null || !ReferenceEquals(parsedExpr, expr))
                Parse();
            return expression;
        }
    }

    public static implicit operator SerializableExpression(string? text) => new(text);

    /// <summary>The value without a context; 0 for an empty formula.</summary>
    public object? GetValue() => GetValue(context: null);

    public object? GetValue(EvaluatorVariables? context) => IsEmpty ? 0.0 : GetValue(ref context);

    /// <summary>Not-a-number for an empty formula.</summary>
    public object? GetValue(ref EvaluatorVariables? context)
    {
        ValidateExpression(context);
        using var run = ScriptRun.Enter();
        return Expression.GetValue(ref context);
    }

    /// <summary>The value converted to T. A formula that does not parse gives not-a-number as a real number, else 0 or false.</summary>
    public T? GetValue<T>() => IsEmpty ? ScriptResult.To<T>(0.0) : Convert<T>(null);

    public T? GetValue<T>(EvaluatorVariables? context)
    {
        if (IsEmpty)
            return ScriptResult.To<T>(0.0);

        ValidateExpression(context);
        return Convert<T>(context);
    }

    /// <summary>Evaluates with the given context values, whose names begin with "$".</summary>
    public T? GetValue<T>(params ReadOnlySpan<(string Name, object? Value)> contextValues) =>
        GetValue<T>(ScriptResult.CreateContext(contextValues));

    public bool Equals(SerializableExpression? other) => other is not null && expr == other.expr;

    public override bool Equals(object? obj) => Equals(obj as SerializableExpression);

    public override int GetHashCode() => expr?.GetHashCode() ?? 0;

    private T? Convert<T>(EvaluatorVariables? context)
    {
        using var run = ScriptRun.Enter();
        return Expression is ITypedEvaluatorExpression<double> number
            ? ScriptResult.To<T>(number.GetValue(context))
            : ScriptResult.To<T>(Expression.GetValue(context));
    }

    /// <summary>Parses again with the types of the context's values, as long as the formula has no value.</summary>
    private void ValidateExpression(EvaluatorVariables? context)
    {
        _ = Expression;
        if (!mayNeedTypes || IsEmpty)
            return;

        using var types = ExpressionParser.RememberContextValueTypes(context);
        Parse();
    }

    [MemberNotNull(nameof(expression))]
    private void Parse()
    {
        expression = ExpressionParser.ParseInfixToExpression(expr ?? "", logErrors: false) ?? new DefaultExpression<double>();
        parsedExpr = expr;
        mayNeedTypes = expression is ConstantExpression<double> { Value: double.NaN };
    }
}
