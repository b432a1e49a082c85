using System.Collections;
using Lattix.Util.VKS.Expressions;
using Lattix.Util.VKS.Parser;

namespace Lattix.Util.VKS.Statements;

/// <summary>
/// A function that a program defines. Running the definition stores it as a context value under its name; formulas call it
/// through "@call" and its kin, of which there is one for each result type.
/// </summary>
public sealed class FunctionStatement : AbstractStatement
{
    private static readonly Dictionary<Type, string> DefaultFunctionNames = new()
    {
        [typeof(double)] = "@call",
        [typeof(FunctionStatement)] = "@call_indirect",
        [typeof(string)] = "@call_s",
    };

    private static readonly Dictionary<Type, Delegate> CallFuncDelegates = new()
    {
        [typeof(double)] = (CallFuncDelegate<double>)CallFunc<double>,
        [typeof(FunctionStatement)] = (CallFuncDelegate<FunctionStatement>)CallFunc<FunctionStatement>,
        [typeof(string)] = (CallFuncDelegate<string>)CallFunc<string>,
        [typeof(int)] = (CallFuncDelegate<int>)CallFunc<int>,
    };

    private readonly string funcName;
    private readonly IStatement body;
    private readonly IReadOnlyList<FunctionParameter> parameters;
    private readonly string returnTypeName;

    /// <param name="functionName">Begins with "$".</param>
    /// <param name="declaredReturnType">Null when the definition leaves it to the body.</param>
    public FunctionStatement(
        string functionName,
        IStatement body,
        IReadOnlyList<FunctionParameter> parameters,
        string? declaredReturnTypeName,
        Type? declaredReturnType
    )
    {
        if (body is not (ReturnStatement or BlockStatement))
            throw new ArgumentException("Function body must be a return statement or a block statement.");

        funcName = functionName;
        this.body = body;
        this.parameters = parameters;
        returnTypeName = string.IsNullOrWhiteSpace(declaredReturnTypeName) ? "" : $"{declaredReturnTypeName} ";

        var bodyType = body.GetReturnType();
        if (declaredReturnType is not null && bodyType is null)
            throw new ArgumentException($"Function {functionName} returns void but declared with type {declaredReturnType.FullName}");
        if (declaredReturnType is not null && !declaredReturnType.IsAssignableFrom(bodyType))
        {
            throw new ArgumentException(
                $"Declared return type ({declaredReturnType.FullName}) does not match return type of function body ({bodyType!.FullName})."
            );
        }

        RegisterCallFunction(declaredReturnType ?? bodyType);
    }

    /// <param name="arguments">Evaluated by the call.</param>
    private delegate T? CallFuncDelegate<T>(
        ref EvaluatorVariables? context,
        FunctionStatement? function,
        params IEvaluatorExpression[] arguments
    );

    private int CallWork => field > 0 ? field : field = body.ToCompactString().Length;

    /// <summary>Makes sure that formulas can call functions of the result type; null stands for functions that return nothing.</summary>
    public static void RegisterCallFunction(Type? returnType)
    {
        returnType ??= typeof(double);
        var name = DefaultFunctionNames.GetValueOrDefault(returnType) ?? $"@call_{TypeFinder.ShortNameOf(returnType)}";
        EvaluatorFunctions.RemoveFunction(name);
        if (!CallFuncDelegates.TryGetValue(returnType, out var call))
        {
            Log.D($"Using default delegate for {name}.");
            CallFuncDelegates[returnType] = call = (CallFuncDelegate<object>)CallFunc<object>;
        }

        EvaluatorFunctions.AddFunction(name, call, constant: false, returnType);
    }

    public override IEnumerator Start(EvaluatorVariablesRef context)
    {
        yield return Run(ref context.Value);
    }

    public override IBreakingStatement? Run(ref EvaluatorVariables? context)
    {
        (context ??= new EvaluatorVariables()).SetContextValue(funcName, this);
        return null;
    }

    /// <summary>Calls the function from outside of any script, for what it changes in the context.</summary>
    public void Invoke(EvaluatorVariables context, params ReadOnlySpan<object?> arguments)
    {
        var constants = new IEvaluatorExpression[arguments.Length];
        for (var i = 0; i < constants.Length; i++)
            constants[i] = arguments[i] is double number
                ? new ConstantExpression<double>(number)
                : new ConstantExpression<object>(arguments[i]);

        EvaluatorVariables? own = context;
        CallFunc<double>(ref own, this, constants);
    }

    /// <summary>The type of the value that the definition leaves behind, whatever the function returns.</summary>
    public override Type GetReturnType() => typeof(FunctionStatement);

    public override string ToCompactString() => ToText(",", "=>", body.ToCompactString());

    public override string ToString() => ToText(", ", " => ", $"{body}");

    /// <summary>
    /// Runs the body on a copy of the caller's context. What it assigns to variables and values that the caller has reaches
    /// the caller; the rest, and the parameters, are gone afterwards.
    /// </summary>
    private static T? CallFunc<T>(ref EvaluatorVariables? context, FunctionStatement? function, params IEvaluatorExpression[] arguments)
    {
        if (function is null)
            throw new InvalidOperationException("The function that is called has not been defined.");

        using var run = ScriptRun.Enter(function.CallWork);
        var parent = context ?? EvaluatorVariables.Instance;
        var child = function.BindArguments(parent, arguments);
        try
        {
            EvaluatorVariables? own = child;
            return function.body.Run(ref own) is ReturnStatement result && (result.GetReturnType()?.IsAssignableTo(typeof(T)) ?? false)
                ? (T?)result.GetReturnValue()
                : default;
        }
        finally
        {
            foreach (var parameter in function.parameters)
            {
                child.RemoveVariable(parameter.Name);
                child.RemoveContextValue(parameter.Name);
            }

            parent.UpdateFrom(child);
        }
    }

    private EvaluatorVariables BindArguments(EvaluatorVariables parent, IEvaluatorExpression[] arguments)
    {
        if (arguments.Length != parameters.Count)
        {
            throw new ArgumentException(
                $"Function {funcName}({string.Join(", ", parameters)}) called with {arguments.Length} argument(s)."
            );
        }

        var child = new EvaluatorVariables(parent);
        for (var i = 0; i < arguments.Length; i++)
        {
            var name = parameters[i].Name;
            if (name.StartsWith('$'))
                child.SetContextValue(name, arguments[i].GetValue(parent));
            else if (arguments[i] is ITypedEvaluatorExpression<double> number)
                child[name] = number.GetValue(parent);
            else if (arguments[i] is ITypedEvaluatorExpression<string> formula)
                child.SetVariable(name, formula.GetValue(parent) ?? "");
            else
                throw new ArgumentException($"Type for parameter {name} cannot be {arguments[i].GetReturnType()}");
        }

        return child;
    }

    private string ToText(string separator, string arrow, string bodyText)
    {
        var value = body is ReturnStatement ? $"{arrow}{bodyText["return ".Length..]}" : bodyText;
        return $"func {returnTypeName}{funcName}({string.Join(separator, parameters)}){value}";
    }
}

/// <param name="TypeName">Null when none is declared.</param>
public readonly record struct FunctionParameter(string? TypeName, string Name)
{
    public override string ToString() => string.IsNullOrWhiteSpace(TypeName) ? Name : $"{TypeName} {Name}";
}
