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

    /// <summary>The way in from outside, where a formula that is evaluated again and again turns into machine code.</summary>
    public T? GetValue(EvaluatorVariables? context = null) => compiled is null ? GetValueAndCount(ref context) : compiled(ref context);

    object? IEvaluatorExpression.GetValue(EvaluatorVariables? context) => GetValue(context);

    object? IEvaluatorExpression.GetValue(ref EvaluatorVariables? context) => GetValue(ref context);

    public Type GetReturnType() => typeof(T);

    public ITypedEvaluatorExpression<T> Condense() => IsConstant ? CreateConstant(GetValue()) : CreateNonConstant();

    IEvaluatorExpression IEvaluatorExpression.Condense() => Condense();

    Expression ICompilable.Compile(ParameterExpression context) => Compile(context);

    /// <summary>The node's part in the machine code of the whole formula; a call of the node unless it knows better.</summary>
    internal virtual Expression Compile(ParameterExpression context) => Expression.Call(Expression.Constant(this), EvaluateMethod, context);

    /// <summary>What stands for this node when it always has the given value.</summary>
    protected virtual ITypedEvaluatorExpression<T> CreateConstant(T? value) => new ConstantExpression<T>(value);

    /// <summary>What stands for this node otherwise: itself, or a copy over condensed children.</summary>
    protected virtual ITypedEvaluatorExpression<T> CreateNonConstant() => this;

    private T? GetValueAndCount(ref EvaluatorVariables? context)
    {
        if (++evaluations == FormulaCompiler.WorthwhileEvaluations && !IsConstant)
            FormulaCompiler.CompileInBackground(this, result => compiled = result);
        return GetValue(ref context);
    }
}
