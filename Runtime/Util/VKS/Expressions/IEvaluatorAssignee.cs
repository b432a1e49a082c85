namespace Lattix.Util.VKS.Expressions;

/// <summary>A node that can be assigned to.</summary>
public interface IEvaluatorAssignee
{
    /// <summary>Whether the target can tell if it is unset, as "??=" requires.</summary>
    bool ConditionallyAssignable { get; }

    bool IsAssignableFrom(IEvaluatorExpression expression);

    /// <summary>Evaluates the expression, stores its value and returns what the assignment yields.</summary>
    object? Assign(ref EvaluatorVariables? context, IEvaluatorExpression expression);

    void AssignDirect(ref EvaluatorVariables? context, object? value);

    /// <summary>The same target for values of type T.</summary>
    IEvaluatorAssignee SetAssignedType<T>();

    bool Exists(EvaluatorVariables? context = null);
}
