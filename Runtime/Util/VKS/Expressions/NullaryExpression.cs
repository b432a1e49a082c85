namespace Lattix.Util.VKS.Expressions;

/// <summary>A call of a function without arguments.</summary>
/// <param name="constant">The function always returns the same value.</param>
public sealed class NullaryExpression<T>(Func<T?> function, bool constant = true) : AbstractEvaluatorExpression<T>
{
    public override bool IsConstant => constant;

    public override T? GetValue(ref EvaluatorVariables? context) => function();

    public override string ToString() => function.Method.Name;
}
