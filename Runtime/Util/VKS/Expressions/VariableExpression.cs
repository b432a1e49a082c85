using Lattix.Util.VKS.Parser;

namespace Lattix.Util.VKS.Expressions;

/// <summary>A numeric variable of the evaluating context or, where that lacks it, of the global one; 0 when neither has it.</summary>
public sealed class VariableExpression(string name) : AbstractEvaluatorExpression<double>, IEvaluatorAssignee
{
    public string VariableName => name;

    public override bool IsConstant { get; } = EvaluatorVariables.Instance.IsVariableConstant(name);

    public bool ConditionallyAssignable => true;

    public override double GetValue(ref EvaluatorVariables? context) => TryGetValue(ref context, out var value) ? value : 0.0;

    /// <summary>False when neither the evaluating nor the global context has the variable.</summary>
    public bool TryGetValue(ref EvaluatorVariables? context, out double value) =>
        (context is not null && context.TryGetValue(name, ref context, out value))
        || EvaluatorVariables.Instance.TryGetValue(name, ref context, out value);

    public bool IsAssignableFrom(IEvaluatorExpression expression) =>
        expression.GetReturnType() is { } type && (type == typeof(double) || type == typeof(string));

    /// <returns>The number; 0 for a text, which becomes the variable's formula, and not-a-number for anything else, which is not stored.</returns>
    public object Assign(ref EvaluatorVariables? context, IEvaluatorExpression expression)
    {
        var value = expression.GetValue(ref context);
        AssignDirect(ref context, value);
        return value switch
        {
            double => value,
            string => 0.0,
            _ => double.NaN,
        };
    }

    public void AssignDirect(ref EvaluatorVariables? context, object? value)
    {
        context ??= new EvaluatorVariables();
        if (value is double number)
            context[name] = number;
        else if (value is string formula)
            context.SetVariable(name, ParseWithTypesOf(context, formula));
    }

    public IEvaluatorAssignee SetAssignedType<T>() => this;

    public bool Exists(EvaluatorVariables? context = null) =>
        (context is not null && context.HasVariable(name)) || EvaluatorVariables.Instance.HasVariable(name);

    public override string ToString() => name;

    /// <summary>The formula may use the context's values, so it is parsed with their present types.</summary>
    private static VariableValue ParseWithTypesOf(EvaluatorVariables context, string formula)
    {
        using var types = ExpressionParser.RememberContextValueTypes(context);
        return VariableValue.ParseEquation(formula);
    }
}
