using Lattix.Util.VKS.Expressions;

namespace Lattix.Util.VKS.Parser;

/// <summary>The operands of one parse that no operator has taken yet.</summary>
internal sealed class StackOfExpressions
{
    private readonly List<(IEvaluatorExpression Node, Weight Weight)> operands = [];
    private Weight taken;

    public int Count => operands.Count;

    public IEvaluatorExpression Peek() => operands[^1].Node;

    /// <summary>Puts a node that was built over all operands popped since the last push.</summary>
    /// <returns>False when the formula has grown beyond what can be evaluated safely.</returns>
    public bool Push(IEvaluatorExpression node)
    {
        // A compound assignment such as "a += b" evaluates its target twice.
        var weight = new Weight(taken.Depth + 1, (taken.Size * (node is IAssignmentExpression ? 2 : 1)) + 1);
        taken = default;
        operands.Add((node, weight));
        return weight is { Depth: <= ScriptLimits.ExpressionDepth, Size: <= ScriptLimits.ExpressionSize };
    }

    public IEvaluatorExpression Pop()
    {
        var (node, weight) = operands[^1];
        operands.RemoveAt(operands.Count - 1);
        taken = new Weight(Math.Max(taken.Depth, weight.Depth), taken.Size + weight.Size);
        return node;
    }

    /// <summary>Removes the top in any case; null when it does not give a T.</summary>
    public ITypedEvaluatorExpression<T>? Pop<T>(bool logErrors)
    {
        var node = Pop();
        var typed = node as ITypedEvaluatorExpression<T>;
        ExpressionParser.Warn(
            logErrors && typed is null,
            $"Looking for operand of type {typeof(T)} but found {node.GetReturnType()?.ToString() ?? "null"}"
        );
        return typed;
    }

    private readonly record struct Weight(int Depth, long Size);
}
