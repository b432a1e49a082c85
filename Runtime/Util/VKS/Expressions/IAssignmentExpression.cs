namespace Lattix.Util.VKS.Expressions;

/// <summary>Marks a node that assigns when it is evaluated.</summary>
public interface IAssignmentExpression;
