namespace Lattix.Util.VKS.Expressions;

/// <summary>A node that names a place where a value can be stored.</summary>
public interface IEvaluatorAssignee
{
    /// <summary>The place can tell whether it holds something yet, as "??=" needs to know.</summary>
    bool ConditionallyAssignable { get; }

    bool IsAssignableFrom(IEvaluatorExpression expression);

    /// <summary>Evaluates the expression, stores its value and returns what the assignment yields.</summary>
    object? Assign(ref EvaluatorVariables? context, IEvaluatorExpression expression);

    void AssignDirect(ref EvaluatorVariables? context, object? value);

    /// <summary>The same place for values of type T.</summary>
    IEvaluatorAssignee SetAssignedType<T>();

    bool Exists(EvaluatorVariables? context = null);
}
