using System.Linq.Expressions;
using System.Reflection;

namespace Lattix.Util.VKS.Expressions;

/// <summary>Base of the typed nodes. A node holds no state of an evaluation, so one tree serves any number of them.</summary>
public abstract class AbstractEvaluatorExpression<T> : ITypedEvaluatorExpression<T>, ICompilable
{
    private static readonly MethodInfo EvaluateMethod = typeof(AbstractEvaluatorExpression<T>).GetMethod(
        nameof(GetValue),
        [typeof(EvaluatorVariables).MakeByRefType()]
    )!;

    private Evaluation<T>? compiled;
    private int evaluations;

    public abstract bool IsConstant { get; }

    public abstract T? GetValue(ref EvaluatorVariables? context);

    /// <summary>The entry point of an evaluation. A formula that is evaluated often is compiled here.</summary>
    public T? GetValue(EvaluatorVariables? context = null) => compiled is null ? GetValueAndCount(ref context) : compiled(ref context);

    object? IEvaluatorExpression.GetValue(EvaluatorVariables? context) => GetValue(context);

    object? IEvaluatorExpression.GetValue(ref EvaluatorVariables? context) => GetValue(ref context);

    public Type GetReturnType() => typeof(T);

    public ITypedEvaluatorExpression<T> Condense() => IsConstant ? CreateConstant(GetValue()) : CreateNonConstant();

    IEvaluatorExpression IEvaluatorExpression.Condense() => Condense();

    Expression ICompilable.Compile(ParameterExpression context) => Compile(context);

    /// <summary>This node's part of the compiled formula; by default a call to the node.</summary>
    internal virtual Expression Compile(ParameterExpression context) => Expression.Call(Expression.Constant(this), EvaluateMethod, context);

    /// <summary>The node that replaces this one when its value is constant.</summary>
    protected virtual ITypedEvaluatorExpression<T> CreateConstant(T? value) => new ConstantExpression<T>(value);

    /// <summary>The node that replaces this one otherwise: itself, or a copy with condensed children.</summary>
    protected virtual ITypedEvaluatorExpression<T> CreateNonConstant() => this;

    private T? GetValueAndCount(ref EvaluatorVariables? context)
    {
        if (++evaluations == FormulaCompiler.WorthwhileEvaluations && !IsConstant)
            FormulaCompiler.CompileInBackground(this, result => compiled = result);
        return GetValue(ref context);
    }
}
