namespace Lattix.Util.VKS.Expressions;

/// <summary>The further arguments of a function that takes any number of them.</summary>
internal sealed class ArrayExpression<T>(IEvaluatorExpression[] items) : AbstractEvaluatorExpression<T[]>
{
    /// <summary>An item of another type is an error of the call, not of the parse.</summary>
    public override bool IsConstant => items.All(static item => item is ITypedEvaluatorExpression<T> { IsConstant: true });

    public override T[] GetValue(ref EvaluatorVariables? context)
    {
        var values = new T[items.Length];
        for (var i = 0; i < values.Length; i++)
            values[i] = items[i] is ITypedEvaluatorExpression<T> item ? item.GetValue(ref context)! : (T)items[i].GetValue(ref context)!;
        return values;
    }

    public override string ToString() => string.Join(", ", (object[])items);

    protected override ITypedEvaluatorExpression<T[]> CreateNonConstant() =>
        new ArrayExpression<T>(Array.ConvertAll(items, static item => item.Condense()));
}
