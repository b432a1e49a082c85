using Engine.Objects;
using Lattix.Util.VKS.Expressions;

namespace Lattix.Util;

/// <summary>A formula that configuration stores as text. It is parsed at its first use.</summary>
public sealed class SerializableExpression : IEquatable<SerializableExpression>
{
    [Serialized] private string? expr;

    public SerializableExpression()
    {
    }

    public SerializableExpression(string? text) => expr = text;

    public string? Expr => expr;

    public bool IsEmpty => string.IsNullOrWhiteSpace(expr);

    public IEvaluatorExpression Expression => throw new NotImplementedException();

    public static implicit operator SerializableExpression(string? text) => new(text);

    /// <summary>The value without a context; 0 for an empty formula.</summary>
    public object? GetValue() => throw new NotImplementedException();

    public object? GetValue(EvaluatorVariables? context) => throw new NotImplementedException();

    public object? GetValue(ref EvaluatorVariables? context) => throw new NotImplementedException();

    /// <summary>The value converted to T. A formula that does not parse gives not-a-number as a real number, else 0 or false.</summary>
    public T? GetValue<T>() => throw new NotImplementedException();

    public T? GetValue<T>(EvaluatorVariables? context) => throw new NotImplementedException();

    /// <summary>Evaluates with the given context values, whose names begin with "$".</summary>
    public T? GetValue<T>(params ReadOnlySpan<(string Name, object? Value)> contextValues) => throw new NotImplementedException();

    public bool Equals(SerializableExpression? other) => other is not null && expr == other.expr;

    public override bool Equals(object? obj) => Equals(obj as SerializableExpression);

    public override int GetHashCode() => expr?.GetHashCode() ?? 0;
}
