namespace Lattix.Util.VKS.Expressions;

/// <summary>
/// A node of a parsed formula. Evaluation passes one variable context down the tree. A node that must store a value without a context
/// creates one, which the overloads with a ref parameter return.
/// </summary>
public interface IEvaluatorExpression
{
    /// <summary>The value never changes and needs no context.</summary>
    bool IsConstant { get; }

    object? GetValue(EvaluatorVariables? context = null);

    object? GetValue(ref EvaluatorVariables? context);

    /// <summary>The type that the node is declared with, not that of a particular value; null for a method that has no target yet.</summary>
    Type? GetReturnType();

    /// <summary>The same formula with its constant parts computed.</summary>
    IEvaluatorExpression Condense();
}

/// <summary>A node whose result type is known, so that numbers travel without being boxed.</summary>
public interface ITypedEvaluatorExpression<T> : IEvaluatorExpression
{
    new T? GetValue(EvaluatorVariables? context = null);

    new T? GetValue(ref EvaluatorVariables? context);

    new ITypedEvaluatorExpression<T> Condense();
}
