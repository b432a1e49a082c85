/*
 * Looks a variable up by name at each evaluation, so it never counts as constant. Reads can fall
 * back to the global values, but an assignment goes to the context it was given, or to a new one
 * if there is none.
 */
using Lattix.Util.VKS.Parser;

namespace Lattix.Util.VKS.Expressions;

/// <summary>A named value of the evaluating context or, where that lacks it, of the global one, read as a T.</summary>
public sealed class ContextValueExpression<T> : AbstractEvaluatorExpression<T>, IEvaluatorAssignee
{
    /// <param name="name">With its leading "$".</param>
    public ContextValueExpression(string name)
    {
        VariableName = name;
        // Constructing a node has a side effect: it reports the type to the parser. The node that
        // SetAssignedType creates reports the assigned type in the same way.
        ExpressionParser.SetSuspectedContextValueType(name, typeof(T));
    }

    public string VariableName { get; }

    public override bool IsConstant => false;

    public bool ConditionallyAssignable => true;

    public override T? GetValue(ref EvaluatorVariables? context) =>
        (context is not null && context.HasContextValue(VariableName) ? context : EvaluatorVariables.Instance).GetContextValue<T>(
            VariableName
        );

    public bool IsAssignableFrom(IEvaluatorExpression expression) => true;

    public object? Assign(ref EvaluatorVariables? context, IEvaluatorExpression expression)
    {
        var value = expression.GetValue(ref context);
        AssignDirect(ref context, value);
        return value;
    }

    /// <summary>
    /// A context created here goes back to the caller through the ref parameter, so later parts of
    /// the formula find the value.
    /// </summary>
    public void AssignDirect(ref EvaluatorVariables? context, object? value) =>
        (context ??= new EvaluatorVariables()).SetContextValue(VariableName, value);

    /// <summary>
    /// Assigning a double through a node that reads as object gives a double node for the same
    /// name.
    /// </summary>
    public IEvaluatorAssignee SetAssignedType<TValue>() =>
        typeof(TValue) == typeof(T) ? this : new ContextValueExpression<TValue>(VariableName);

    public bool Exists(EvaluatorVariables? context = null) =>
        (context is not null && context.HasContextValue(VariableName)) || EvaluatorVariables.Instance.HasContextValue(VariableName);

    public override string ToString() => VariableName;
}
