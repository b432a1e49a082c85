/*
 * Keeps a method name and its arguments until Resolve gets the target, and then builds the real
 * call node. Resolve finds the type, tries its constructors for "new", and otherwise searches
 * methods twice: first with types that fit as they are, then with doubles allowed for narrower
 * parameters. MakeGeneric fills in the written type arguments of the chosen method. A failed step
 * yields null, with a warning if logErrors is set, and evaluating the placeholder itself throws.
 */
using System.Reflection;
using Lattix.Util.VKS.Parser;

namespace Lattix.Util.VKS.Expressions;

/// <summary>A method name with its arguments, as long as the parser has not met the object or type to call it on.</summary>
/// <param name="methodName">"new" makes an object.</param>
/// <param name="genericTypes">What stands between "&lt;" and "&gt;" behind the name.</param>
public sealed class MethodCallExpression(string methodName, string? genericTypes, IEvaluatorExpression[] args) : IEvaluatorExpression
{
    public bool IsConstant => false;

    /// <summary>
    /// An argument without a known type gives null here, which ParameterMatchesArg accepts for
    /// parameters that are not value types.
    /// </summary>
    private IEnumerable<Type?> ArgumentTypes => args.Select(static arg => arg.GetReturnType());

    public static MethodCallExpression Placeholder(string methodName, string? genericTypes, IEvaluatorExpression[] args) =>
        new(methodName, genericTypes, args);

    public object? GetValue(EvaluatorVariables? context = null) => throw new InvalidOperationException("Cannot get value from placeholder");

    public object? GetValue(ref EvaluatorVariables? context) => GetValue(context);

    public Type? GetReturnType() => null;

    public IEvaluatorExpression Condense() => this;

    /// <summary>Says that the call still lacks its target.</summary>
    public override string ToString() => $"{methodName}TODO ({string.Join(", ", (object[])args)})";

    /// <summary>The call on the object that the target yields or, when it is a plain name, on the type of that name; null when there is no such method.</summary>
    public IEvaluatorExpression? Resolve(IEvaluatorExpression targetArg, bool logErrors)
    {
        // A bare name is looked up as a type, not as the variable's value.
        var typeName = (targetArg as VariableExpression)?.VariableName;
        var targetType = typeName is null ? targetArg.GetReturnType() : TypeFinder.FindTypeByName(typeName, logErrors);
        if (targetType is null)
        {
            ExpressionParser.Warn(logErrors, $"Unknown type {typeName}");
            return null;
        }

        var signature = $"{methodName}({string.Join(",", ArgumentTypes)})";
        // Without a fitting constructor, "new" goes on to the method search below like any other
        // name.
        if (methodName == "new" && FindConstructor(targetType, ArgumentTypes) is not null)
            return FunctionExpression.CreateFunctionExpression(ConstructorOf(targetType), logErrors, constant: false, args);

        // An object offers its instance and static methods, a type name only static ones.
        var kind = BindingFlags.Static | (typeName is null ? BindingFlags.Instance : 0);
        var methods = GetMethods(targetType, kind, allowDoubleConversion: false);
        // Converting doubles is the second choice, so a call with 2.0 prefers f(double) to f(int),
        // even when f(double) stands on a base type and f(int) on the derived one.
        if (methods is [])
            methods = GetMethods(targetType, kind, allowDoubleConversion: true);
        if (methods is [])
        {
            ExpressionParser.Warn(logErrors, $"{signature} not found on {targetType}");
            return null;
        }

        ExpressionParser.Warn(
            logErrors && methods.Length > 1,
            $"Multiple methods matching signature {signature} found on {targetType}. Choosing {methods[0]}"
        );
        // A static method found through an object is called without it, so that target expression
        // is not evaluated.
        return MakeGeneric(methods[0], targetArg, logErrors) is { } method
            ? FunctionExpression.CreateFunctionExpression(
                new ScriptFunction(method),
                logErrors,
                constant: false,
                args,
                method.IsStatic ? null : targetArg
            )
            : null;
    }

    private static bool ParameterMatchesArg(Type parameter, Type? argument, bool allowDoubleConversion)
    {
        // A null type stands for an argument of unknown type or, in Construct, for a null value.
        if (argument is null)
            return !parameter.IsValueType;
        if (argument.IsAssignableTo(parameter))
            return true;
        // Arrays and by-ref types match by their element types, and only when both sides have one,
        // so a plain int does not fit an int passed by reference.
        if (parameter.HasElementType || argument.HasElementType)
        {
            return parameter.HasElementType
                && argument.HasElementType
                && ParameterMatchesArg(parameter.GetElementType()!, argument.GetElementType(), allowDoubleConversion);
        }

        // In the relaxed pass a double fits enums, decimal and the primitives other than nint and
        // nuint. In the remaining cases only a generic method's own type parameter still accepts
        // the argument.
        return allowDoubleConversion && argument == typeof(double)
            ? parameter.IsEnum
                || (parameter.IsPrimitive && parameter != typeof(nint) && parameter != typeof(nuint))
                || parameter == typeof(decimal)
            : parameter.IsGenericMethodParameter;
    }

    private static bool Match(MethodBase method, IEnumerable<Type?> arguments, bool allowDoubleConversion)
    {
        var parameters = method.GetParameters();
        // Zip stops at the shorter sequence, so without the count check a surplus argument would
        // go unnoticed. Optional parameters are not filled in: each needs its argument.
        return parameters.Length == arguments.Count()
            && parameters.Zip(arguments).All(pair => ParameterMatchesArg(pair.First.ParameterType, pair.Second, allowDoubleConversion));
    }

    private static ConstructorInfo? FindConstructor(Type type, IEnumerable<Type?> arguments)
    {
        var constructors = ScriptTypes.FindConstructors(type);
        // A constructor that fits without converting doubles wins over one that needs it; among
        // equals the first one found is taken.
        return constructors.FirstOrDefault(constructor => Match(constructor, arguments, allowDoubleConversion: false))
            ?? constructors.FirstOrDefault(constructor => Match(constructor, arguments, allowDoubleConversion: true));
    }

    /// <summary>Constructors as a function that picks one by the values it gets, so that any number reaches a parameter of a narrower type.</summary>
    private static ScriptFunction ConstructorOf(Type type) =>
        new(
            typeof(MethodCallExpression)
                .GetMethod(nameof(Construct), BindingFlags.NonPublic | BindingFlags.Static)!
                .MakeGenericMethod(type)
                .CreateDelegate(typeof(Func<,>).MakeGenericType(typeof(object[]), type))
        );

    /// <summary>
    /// Runs on each evaluation and searches by the types of the actual values, so it may pick
    /// another constructor than the one whose existence Resolve checked.
    /// </summary>
    private static T Construct<T>(object?[] arguments)
    {
        var constructor =
            FindConstructor(typeof(T), arguments.Select(static argument => argument?.GetType()))
            ?? throw new MissingMethodException($"{typeof(T)} cannot be made from ({string.Join(", ", arguments)}).");
        // Match only says that a conversion is acceptable; here it is done, so that 3.0 reaches an
        // int parameter as 3.
        var values = constructor
            .GetParameters()
            .Zip(arguments, static (parameter, value) => ValueConversion.To(value, parameter.ParameterType));
        // An exception from the constructor reaches the caller as it is, not inside a
        // TargetInvocationException.
        return (T)constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, [.. values], null);
    }

    /// <summary>The fitting methods of the nearest type that has any.</summary>
    private MethodInfo[] GetMethods(Type type, BindingFlags kind, bool allowDoubleConversion)
    {
        // Interfaces have no base type, so the interfaces that they inherit are listed instead. A
        // fitting method on a nearer level hides those on later levels.
        IEnumerable<Type> levels = type.IsInterface ? [type, .. type.GetInterfaces()] : TypeFinder.WithBaseTypes(type);
        return levels
            .Select(level =>
                ScriptTypes
                    .FindMethods(level, methodName, kind)
                    .Where(method => Match(method, ArgumentTypes, allowDoubleConversion))
                    .ToArray()
            )
            .FirstOrDefault(static methods => methods is not [], []);
    }

    /// <summary>
    /// Type arguments are not inferred: a generic method needs them written out, and a plain method
    /// drops them with a warning.
    /// </summary>
    private MethodInfo? MakeGeneric(MethodInfo method, IEvaluatorExpression target, bool logErrors)
    {
        if (!method.IsGenericMethodDefinition)
        {
            ExpressionParser.Warn(logErrors && genericTypes is not null, $"Ignoring generic arguments for non-generic method {method}");
            return method;
        }

        if (genericTypes is null)
        {
            ExpressionParser.Warn(logErrors, $"Generic method {method} must be called with generic arguments");
            return null;
        }

        var names = genericTypes.Split(',', StringSplitOptions.TrimEntries);
        if (names.Length != method.GetGenericArguments().Length)
        {
            ExpressionParser.Warn(
                logErrors,
                $"Invalid number of generic arguments [{genericTypes}] for {method} on {target.GetReturnType()}."
            );
            return null;
        }

        var types = Array.ConvertAll(names, name => TypeFinder.FindTypeByName(name, logErrors));
        // Each unknown name gets its own warning before the call as a whole is given up.
        foreach (var (name, _) in names.Zip(types).Where(static pair => pair.Second is null))
            ExpressionParser.Warn(logErrors, $"Unknown generic type {name}");
        return types.Contains(null) ? null : method.MakeGenericMethod(types!);
    }
}
