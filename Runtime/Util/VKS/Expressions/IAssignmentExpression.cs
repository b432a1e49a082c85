namespace Lattix.Util.VKS.Expressions;

/// <summary>Marks a node that changes a place when it is evaluated.</summary>
public interface IAssignmentExpression;
