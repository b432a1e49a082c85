using Engine.Json;
using Lattix.Util.Text;
using Lattix.Util.VKS.Parser;

namespace Lattix.Util.VKS;

/// <summary>
/// Decides by a formula whether something applies. JSON data gives the formula as "evaluator", or ready-made in
/// reverse-Polish form, in which it is always written back.
/// </summary>
public sealed class Conditional : IEquatable<Conditional>
{
    private const string InfixKey = "evaluator";
    private const string RPNKey = "_internal_rpn";

    /// <summary>Stands for a condition that cannot be read, so that it stays false when it is stored and read again.</summary>
    private const string Never = "0";

    public Conditional(JsonMap json)
    {
        RPNExpression = json.TryGetValue(InfixKey, out var infix) ? Convert(infix) : ReadStored(json.GetValueOrDefault(RPNKey));
        if (!string.IsNullOrEmpty(RPNExpression))
            Expression = ExpressionParser.ParseRPNToFunction<double>(RPNExpression, out _, logErrors: false);
    }

    /// <summary>Null when there is no condition.</summary>
    public EvaluatorFunc<double>? Expression { get; }

    public string? RPNExpression { get; }

    /// <summary>What the condition is evaluated against; its owner sets it.</summary>
    public EvaluatorVariables? ConditionalVariables { get; set; }

    /// <summary>True without a condition; else whether its value is neither 0 nor not-a-number.</summary>
    public bool Evaluate() => Expression is null || NumberUtil.IsNonZero(Expression(ConditionalVariables));

    /// <returns>The object written to: the target, or a new one.</returns>
    public JsonMap ToJSON(JsonMap? target = null)
    {
        target ??= [];
        if (RPNExpression is not null)
            target[RPNKey] = RPNExpression;
        return target;
    }

    public bool Equals(Conditional? other) => other is not null && RPNExpression == other.RPNExpression;

    public override bool Equals(object? obj) => Equals(obj as Conditional);

    public override int GetHashCode() => (RPNExpression ?? "rpn").GetHashCode();

    private static string Convert(object? infix) =>
        infix switch
        {
            null => "",
            string { Length: <= ScriptLimits.FormulaLength } text => ExpressionParser.ParseInfixToRPN(text, logErrors: true),
            _ => Never,
        };

    private static string? ReadStored(object? rpn) => rpn is null or string ? (string?)rpn : Never;
}
