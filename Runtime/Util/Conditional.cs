using System.Text.Json.Nodes;

namespace Lattix.Util;

/// <summary>
/// Decides by a formula whether something applies. JSON data gives the formula as "evaluator", or ready-made in
/// reverse-Polish form, in which it is always written back.
/// </summary>
public sealed class Conditional : IEquatable<Conditional>
{
    public Conditional(JsonObject json) => throw new NotImplementedException();

    /// <summary>Null when there is no condition.</summary>
    public EvaluatorFunc<double>? Expression { get; }

    public string? RPNExpression { get; }

    /// <summary>What the condition is evaluated against; its owner sets it.</summary>
    public EvaluatorVariables? ConditionalVariables { get; set; }

    /// <summary>True without a condition; else whether its value is neither 0 nor not-a-number.</summary>
    public bool Evaluate() => throw new NotImplementedException();

    /// <returns>The object written to: the target, or a new one.</returns>
    public JsonObject ToJSON(JsonObject? target = null) => throw new NotImplementedException();

    public bool Equals(Conditional? other) => other is not null && RPNExpression == other.RPNExpression;

    public override bool Equals(object? obj) => Equals(obj as Conditional);

    public override int GetHashCode() => (RPNExpression ?? "rpn").GetHashCode();
}
