namespace Lattix.Util.VKS.Expressions;

/// <summary>The further arguments of a function that takes any number of them.</summary>
internal sealed class ArrayExpression<T>(IEvaluatorExpression[] items) : AbstractEvaluatorExpression<T[]>
{
    public override bool IsConstant => items.All(static item => item.IsConstant);

    public override T[] GetValue(ref EvaluatorVariables? context)
    {
        var values = new T[items.Length];
        for (var i = 0; i < values.Length; i++)
            values[i] = items[i] is ITypedEvaluatorExpression<T> item ? item.GetValue(ref context)! : (T)items[i].GetValue(ref context)!;
        return values;
    }

    public override string ToString() => string.Join(", ", (object[])items);

    protected override ITypedEvaluatorExpression<T[]> CreateConstant(T[]? value) => this;

    protected override ITypedEvaluatorExpression<T[]> CreateNonConstant() =>
        new ArrayExpression<T>(Array.ConvertAll(items, static item => item.Condense()));
}
