namespace Lattix.Util.VKS.Expressions;

/// <summary>The further arguments of a function that takes any number of them.</summary>
/// <param name="isReusable">The function neither keeps the array nor evaluates formulas, so that one array can serve all calls.</param>
internal sealed class ArrayExpression<T>(IEvaluatorExpression[] items, bool isReusable) : AbstractEvaluatorExpression<T[]>
{
    private T[]? spare;

    /// <summary>An item of another type is an error of the call, not of the parse.</summary>
    public override bool IsConstant => items.All(static item => item is ITypedEvaluatorExpression<T> { IsConstant: true });

    public override T[] GetValue(ref EvaluatorVariables? context)
    {
        // While the items are evaluated, the formula may call itself.
        var values = spare ?? new T[items.Length];
        spare = null;
        for (var i = 0; i < values.Length; i++)
        {
            if (items[i] is ITypedEvaluatorExpression<T> item)
                values[i] = item.GetValue(ref context)!;
            else
                ((Array)values).SetValue(items[i].GetValue(ref context), i); // Accepts narrower numbers too, unlike a cast.
        }

        spare = isReusable ? values : null;
        return values;
    }

    public override string ToString() => string.Join(", ", (object[])items);

    protected override ITypedEvaluatorExpression<T[]> CreateNonConstant() =>
        new ArrayExpression<T>(Array.ConvertAll(items, static item => item.Condense()), isReusable);
}
