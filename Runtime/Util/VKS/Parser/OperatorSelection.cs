/*
 * Matches an operator's text and the types of its operand nodes to a new node. For two operands
 * this goes in stages: first the operators that accept other types or need the nodes themselves,
 * then truth values become numbers, then the pair of types picks number, text or untyped handling.
 * A null from the first stage sends the operator on to the next, and InvalidOperator ends the
 * search by logging and giving null. Nodes whose type arguments are found only at parse time come
 * from GenericClassInstantiator.
 */
using System.Collections;
using System.Reflection;
using Lattix.Util.VKS.Expressions;

namespace Lattix.Util.VKS.Parser;

/// <summary>
/// Chooses the node for an operator by the types of its operands, once, while a formula is parsed. Null means that there is
/// none; the log says why when asked to.
/// </summary>
internal static class OperatorSelection
{
    /// <summary>
    /// Third part of a numeric "?:", which has only two operands of its own; NoText does the same
    /// for texts. The instances are shared by the trees that use them.
    /// </summary>
    private static readonly ConstantExpression<double> Zero = new(0.0);
    private static readonly ConstantExpression<string> NoText = new("");

    /// <summary>
    /// Still open in its type parameter; CreateAssignmentExpression closes it over the type of the
    /// assigned value.
    /// </summary>
    private static readonly MethodInfo SetAssignedType = typeof(IEvaluatorAssignee).GetMethod(nameof(IEvaluatorAssignee.SetAssignedType))!;

    /// <summary>The node for an operator with one operand.</summary>
    public static IEvaluatorExpression? ParseOperator(ReadOnlySpan<char> op, IEvaluatorExpression a, bool logErrors)
    {
        // A conversion comes first because its operand may be of any type, while the operators
        // below need a number or a truth value.
        if (op is ['{', .. var type, '}'])
            return CreateConversion(a, type, logErrors) ?? InvalidOperator(op, logErrors);
        if (TruthAsNumber(a) is not ITypedEvaluatorExpression<double> number)
            return InvalidOperator(op, logErrors);

        return op switch
        {
            "!" => new UnaryExpression<double, double>(NumberOperations.Not, number, constant: true),
            "~" => new UnaryExpression<double, double>(NumberOperations.Complement, number, constant: true),
            "++" => CreateIncrement(number, 1.0, postfix: false, logErrors),
            "--" => CreateIncrement(number, -1.0, postfix: false, logErrors),
            "+++" => CreateIncrement(number, 1.0, postfix: true, logErrors),
            "---" => CreateIncrement(number, -1.0, postfix: true, logErrors),
            "#" => CreateIntegerConstant(number, logErrors),
            _ => InvalidOperator(op, logErrors),
        };
    }

    /// <summary>The node for an operator with two operands.</summary>
    public static IEvaluatorExpression? ParseOperator(ReadOnlySpan<char> op, IEvaluatorExpression a, IEvaluatorExpression b, bool logErrors)
    {
        // This must precede the change of truth values into numbers, so that one joined to a text
        // by "+" is handed over as a truth value and not as 1 or 0. Null also means that a node
        // could not be made, and the operator is then tried again below.
        if (ParseTypeAgnosticOperator(op, a, b, logErrors) is { } node)
            return node;

        a = TruthAsNumber(a);
        b = TruthAsNumber(b);
        // The order of the arms matters. Text times number repeats the text, but number times text
        // ends as invalid, like the other mixes of the two that get this far. The last arm
        // therefore sees only pairs in which at least one type is neither number nor text.
        return (a, b) switch
        {
            (ITypedEvaluatorExpression<double> x, ITypedEvaluatorExpression<double> y) => ParseDoubleDoubleOperator(op, x, y, logErrors),
            (ITypedEvaluatorExpression<double> x, ITypedEvaluatorExpression<string> y) when op is "?:" =>
                new ShortCircuitConditionalExpression<string>(x, y, NoText),
            (ITypedEvaluatorExpression<string> x, ITypedEvaluatorExpression<double> y) when op is "*" => new BinaryExpression<
                string,
                double,
                string
            >(TextOperations.Repeat, x, y, constant: true),
            (ITypedEvaluatorExpression<string> x, ITypedEvaluatorExpression<string> y) => ParseStringStringOperator(op, x, y, logErrors),
            (
                ITypedEvaluatorExpression<double>
                    or ITypedEvaluatorExpression<string>,
                ITypedEvaluatorExpression<double>
                    or ITypedEvaluatorExpression<string>
            ) => InvalidOperator(op, logErrors),
            _ => ParseTypeUnknownOperator(op, a, b) ?? InvalidOperator(op, logErrors),
        };
    }

    /// <summary>
    /// Null stands for an operator not handled here as well as for a node that could not be made.
    /// With texts on both sides of "+" the first of its arms wins. "??=" takes its type from the
    /// right operand.
    /// </summary>
    private static IEvaluatorExpression? ParseTypeAgnosticOperator(
        ReadOnlySpan<char> op,
        IEvaluatorExpression a,
        IEvaluatorExpression b,
        bool logErrors
    ) =>
        op switch
        {
            "->" => CreateFieldReference(a, b, logErrors),
            "," => CreateEvaluationChainExpression(a, b),
            "+" when a is ITypedEvaluatorExpression<string> text => new BinaryExpression<string, object, string>(
                TextOperations.Append,
                text,
                ConversionExpression<object>.Convert(b),
                constant: true
            ),
            "+" when b is ITypedEvaluatorExpression<string> text => new BinaryExpression<object, string, string>(
                TextOperations.Prepend,
                ConversionExpression<object>.Convert(a),
                text,
                constant: true
            ),
            "=" => CreateAssignmentExpression(a, b, logErrors),
            "??=" when a is IEvaluatorAssignee && b.GetReturnType() is { } type => GenericClassInstantiator.CreateGenericInstance(
                typeof(NullCoalescingAssignmentExpression<>),
                [type],
                a,
                b
            ),
            "=>" => CreateMethodCall(a, b, logErrors),
            "[" => CreateIndexExpression(a, b, logErrors),
            _ => null,
        };

    private static ITypedEvaluatorExpression<double>? ParseDoubleDoubleOperator(
        ReadOnlySpan<char> op,
        ITypedEvaluatorExpression<double> a,
        ITypedEvaluatorExpression<double> b,
        bool logErrors
    )
    {
        // These need nothing but the two values, so one node class serves them all with the
        // function as its data. The operators in the switch below need the operand nodes
        // themselves.
        Func<double, double, double>? computation = op switch
        {
            "+" => NumberOperations.Add,
            "-" => NumberOperations.Subtract,
            "*" => NumberOperations.Multiply,
            "/" => NumberOperations.Divide,
            "%" => NumberOperations.Remainder,
            "**" => Math.Pow,
            "&" => NumberOperations.And,
            "^" => NumberOperations.ExclusiveOr,
            "|" => NumberOperations.Or,
            "<<" => NumberOperations.ShiftLeft,
            ">>" => NumberOperations.ShiftRight,
            "<" => NumberOperations.Less,
            ">" => NumberOperations.Greater,
            "<=" => NumberOperations.LessOrEqual,
            ">=" => NumberOperations.GreaterOrEqual,
            "==" => NumberOperations.Equal,
            "!=" => NumberOperations.NotEqual,
            "~=" => NumberOperations.Approximately,
            _ => null,
        };
        if (computation is not null)
            return new BinaryExpression<double, double, double>(computation, a, b, constant: true);

        switch (op)
        {
            case "&&":
                return new ShortCircuitAndExpression(a, b);
            case "||":
                return new ShortCircuitOrExpression(a, b);
            case "?:":
                return new ShortCircuitConditionalExpression<double>(a, b, Zero);
            // Reading a missing variable gives 0, the same as a stored 0. So the node gets the
            // variable itself, which can tell whether it exists, and other numbers are refused.
            case "??" when a is VariableExpression variable:
                return new NullCoalescingExpression(variable, b);
            case "??":
                ExpressionParser.Warn(logErrors, "LValue in null coalescing operator is not a variable");
                return null;
            // Reached when the first stage refused the assignment, as a variable does a truth
            // value; b is a number by now, so it can succeed.
            case "=":
                return CreateAssignmentExpression(a, b, logErrors) as ITypedEvaluatorExpression<double>;
            // A constant amount is read now, and subtraction becomes a negative one: "x -= 2" is
            // an increment by -2. Other amounts go to the general case below.
            case "+=" when b.IsConstant:
                return CreateIncrement(a, b.GetValue(), postfix: false, logErrors);
            case "-=" when b.IsConstant:
                return CreateIncrement(a, -b.GetValue(), postfix: false, logErrors);
            case "+=" or "-=" or "*=" or "/=" or "&=" or "|=" or "^=":
                // The text without its "=" is parsed as an operator of its own, so "x *= y"
                // becomes x = x * y, with the node of x used both for reading and as the target.
                return ParseDoubleDoubleOperator(op[..1], a, b, logErrors) is { } result
                    ? CreateAssignmentExpression(a, result, logErrors) as ITypedEvaluatorExpression<double>
                    : null;
            default:
                InvalidOperator(op, logErrors);
                return null;
        }
    }

    private static BinaryExpression<string, string, double>? ParseStringStringOperator(
        ReadOnlySpan<char> op,
        ITypedEvaluatorExpression<string> a,
        ITypedEvaluatorExpression<string> b,
        bool logErrors
    )
    {
        // The comparisons answer with a number, so their result can be an operand of the numeric
        // operators. Joining with "+" does not arrive here, as the first stage takes it.
        Func<string?, string?, double>? comparison = op switch
        {
            "==" => TextOperations.Equal,
            "!=" => TextOperations.NotEqual,
            "~=" => TextOperations.Approximately,
            "<" => TextOperations.Less,
            ">" => TextOperations.Greater,
            "<=" => TextOperations.LessOrEqual,
            ">=" => TextOperations.GreaterOrEqual,
            _ => null,
        };
        if (comparison is not null)
            return new BinaryExpression<string, string, double>(comparison, a, b, constant: true);

        InvalidOperator(op, logErrors);
        return null;
    }

    /// <summary>
    /// Operands of other types can still be compared, as objects. For "??" both sides must share a
    /// type, which becomes that of the node; null leaves the message to the caller.
    /// </summary>
    private static IEvaluatorExpression? ParseTypeUnknownOperator(ReadOnlySpan<char> op, IEvaluatorExpression a, IEvaluatorExpression b)
    {
        if (op is "==" or "!=")
        {
            return new BinaryExpression<object, object, double>(
                op is "==" ? TextOperations.ValuesEqual : TextOperations.ValuesDiffer,
                ConversionExpression<object>.Convert(a),
                ConversionExpression<object>.Convert(b),
                constant: true
            );
        }

        if (op is not "??" || TypeFinder.FindSharedType(a.GetReturnType(), b.GetReturnType()) is not { } shared)
            return null;

        return GenericClassInstantiator.CreateGenericInstance(
            typeof(GenericNullCoalescingExpression<>),
            [shared],
            CastTo(shared, a),
            CastTo(shared, b)
        );
    }

    /// <summary>
    /// The null is typed as a node, so that the call can end a "??" or a switch arm.
    /// </summary>
    private static IEvaluatorExpression? InvalidOperator(ReadOnlySpan<char> op, bool logErrors)
    {
        ExpressionParser.Warn(logErrors, $"Invalid operator {op}");
        return null;
    }

    private static IEvaluatorExpression TruthAsNumber(IEvaluatorExpression node) =>
        node is ITypedEvaluatorExpression<bool> ? ConversionExpression<double>.Convert(node) : node;

    /// <summary>The node as one of a type that all its values have.</summary>
    private static IEvaluatorExpression CastTo(Type type, IEvaluatorExpression node) =>
        node.GetReturnType() == type ? node : CreateConversion(type, node, directCast: true);

    /// <summary>
    /// CastTo passes directCast as true, because the value already has the type; written
    /// conversions and the views of collections pass false.
    /// </summary>
    private static IEvaluatorExpression CreateConversion(Type type, IEvaluatorExpression node, bool directCast) =>
        GenericClassInstantiator.CreateGenericInstance(typeof(ConversionExpression<>), [type], node, directCast);

    private static IEvaluatorExpression? CreateConversion(IEvaluatorExpression a, ReadOnlySpan<char> typeName, bool logErrors)
    {
        // The short names win over types of the same name, as they are compared before the lookup.
        switch (typeName)
        {
            case "i":
                return ConversionExpression<int>.Convert(a);
            case "f":
                return ConversionExpression<float>.Convert(a);
            case "d":
                return ConversionExpression<double>.Convert(a);
        }

        if (TypeFinder.FindTypeByName(typeName.ToString(), logErrors) is { } type)
            return a.GetReturnType() == type ? a : CreateConversion(type, a, directCast: false);

        ExpressionParser.Warn(logErrors, $"Could not find type for conversion: {{{typeName}}}");
        return null;
    }

    /// <summary>
    /// The chain has the type of its right operand; where that is unknown, there is nothing to
    /// close the node over and the result is null.
    /// </summary>
    private static IEvaluatorExpression? CreateEvaluationChainExpression(IEvaluatorExpression a, IEvaluatorExpression b) =>
        b.GetReturnType() is { } type
            ? GenericClassInstantiator.CreateGenericInstance(typeof(EvaluationChainExpression<>), [type], a, b)
            : null;

    private static IncrementExpression? CreateIncrement(
        ITypedEvaluatorExpression<double> place,
        double amount,
        bool postfix,
        bool logErrors
    )
    {
        if (place is IEvaluatorAssignee)
            return new IncrementExpression(place, amount, postfix);

        ExpressionParser.Warn(logErrors, $"{place.GetType()} is not assignable.");
        return null;
    }

    private static ConstantExpression<double>? CreateIntegerConstant(ITypedEvaluatorExpression<double> a, bool logErrors)
    {
        if (!a.IsConstant)
        {
            ExpressionParser.Warn(logErrors, "Only a constant can be marked as an integer");
            return null;
        }

        // The operand is evaluated during the parse and replaced by a constant: 7.9 becomes 7. The
        // warning also covers a number outside the int range, such as 3e9, which ends at
        // 2147483647.
        var value = a.GetValue();
        var whole = NumberOperations.ToInt(value);
        ExpressionParser.Warn(logErrors && whole != value, $"Integer constant {value} loses its fractional part");
        return new ConstantExpression<double>(whole);
    }

    private static IEvaluatorExpression? CreateAssignmentExpression(IEvaluatorExpression place, IEvaluatorExpression value, bool logErrors)
    {
        if (place is not IEvaluatorAssignee assignee)
        {
            ExpressionParser.Warn(logErrors, $"{place.GetType()} is not assignable.");
            return null;
        }

        // A value of unknown type is refused too, since the node below is closed over that type.
        // The place decides what it accepts; a variable takes numbers and texts.
        if (value.GetReturnType() is not { } type || !assignee.IsAssignableFrom(value))
        {
            ExpressionParser.Warn(logErrors, $"{place.GetType()} is not assignable from {value.GetType()}");
            return null;
        }

        if (place is VariableExpression && value is ITypedEvaluatorExpression<double> number)
            return new AssignmentExpression<double, double>(assignee, number);

        // The place may answer with another node for the given type, so its return type is asked
        // only afterwards. A variable returns itself and stays a double, so assigning a text to it
        // pairs double with string.
        var retyped = (IEvaluatorExpression)SetAssignedType.MakeGenericMethod(type).Invoke(place, null)!;
        return GenericClassInstantiator.CreateGenericInstance(
            typeof(AssignmentExpression<,>),
            [retyped.GetReturnType()!, type],
            retyped,
            value
        );
    }

    private static IEvaluatorExpression? CreateFieldReference(IEvaluatorExpression holder, IEvaluatorExpression member, bool logErrors)
    {
        // A plain name in front of "->" is a type, whose static members are meant.
        var typeName = (holder as VariableExpression)?.VariableName;
        if ((typeName is null ? holder.GetReturnType() : TypeFinder.FindTypeByName(typeName)) is not { } type)
        {
            ExpressionParser.Warn(logErrors, $"Could not find type {typeName}");
            return null;
        }

        // The member arrives as a variable because it is a bare name; only that name is used here,
        // not a value.
        if (member is not VariableExpression { VariableName: var name })
        {
            ExpressionParser.Warn(logErrors, $"Field name ({member.GetType()}) is not a variable expression");
            return null;
        }

        // The order of the cases matters. Behind a type name there is no instance, so members that
        // are not static are turned away first. A property carries no static flag of its own, so
        // its public accessors are asked. What gets past is bound to the member now.
        switch (ScriptTypes.FindFieldOrProperty(type, name, BindingFlags.Instance | BindingFlags.Static))
        {
            case FieldInfo { IsStatic: false } when typeName is not null:
                ExpressionParser.Warn(logErrors, $"Field {type}.{name} is not static");
                return null;
            case PropertyInfo property when typeName is not null && !property.GetAccessors().Any(static accessor => accessor.IsStatic):
                ExpressionParser.Warn(logErrors, $"Property {type}.{name} is not static");
                return null;
            case FieldInfo field:
                return GenericClassInstantiator.CreateGenericInstance(
                    typeof(FieldReferenceExpression<>),
                    [NodeTypeOf(field.FieldType)],
                    holder,
                    field
                );
            case PropertyInfo property:
                return GenericClassInstantiator.CreateGenericInstance(
                    typeof(PropertyReferenceExpression<>),
                    [NodeTypeOf(property.PropertyType)],
                    holder,
                    property
                );
            // The members of a value known only as object cannot be looked up yet, so the node
            // keeps the name instead of a member.
            case null when type == typeof(object):
                return new UnboundObjectMemberReferenceExpression(holder, name);
            default:
                ExpressionParser.Warn(logErrors, $"Could not find member {type}.{name}");
                return null;
        }
    }

    /// <summary>Members that hold numbers or truth values read as doubles.</summary>
    private static Type NodeTypeOf(Type memberType) => IsNumeric(memberType) ? typeof(double) : memberType;

    /// <summary>
    /// An enum has the type code of its underlying integer, so it is excluded first. The range from
    /// SByte to Double covers the integers, float and double; Char lies before it and Decimal
    /// behind, so these keep their own type.
    /// </summary>
    private static bool IsNumeric(Type type) =>
        !type.IsEnum && Type.GetTypeCode(type) is TypeCode.Boolean or (>= TypeCode.SByte and <= TypeCode.Double);

    private static IEvaluatorExpression? CreateMethodCall(IEvaluatorExpression target, IEvaluatorExpression method, bool logErrors)
    {
        // The method was read before it met its target, since "=>" stands behind both operands.
        // Resolve finishes the call now that the target's node is there.
        if (method is MethodCallExpression placeholder)
            return placeholder.Resolve(target, logErrors);

        ExpressionParser.Warn(logErrors, $"Attempting to call {method.GetType()} which is not a method, on {target}");
        return null;
    }

    private static IEvaluatorExpression? CreateIndexExpression(IEvaluatorExpression collection, IEvaluatorExpression index, bool logErrors)
    {
        var type = collection.GetReturnType();
        var isNumber = index is ITypedEvaluatorExpression<double>;
        // Arrays are tested first because they implement IList as well.
        if (type is { IsArray: true } && isNumber)
            return GenericClassInstantiator.CreateGenericInstance(
                typeof(ArrayIndexerExpression<>),
                [type.GetElementType()!],
                collection,
                index
            );

        var arguments = type?.GetGenericArguments() ?? [];
        // The key type must equal the type of the index exactly: numbers are doubles, so a plain
        // number does not fit a dictionary keyed by int. The type's own generic arguments count,
        // so a subclass without any is not matched.
        if (type is not null && type.IsAssignableTo(typeof(IDictionary)) && arguments is [var key, _] && key == index.GetReturnType())
        {
            var dictionary = CreateConversion(typeof(IDictionary<,>).MakeGenericType(arguments), collection, directCast: false);
            return GenericClassInstantiator.CreateGenericInstance(typeof(DictionaryIndexerExpression<,>), arguments, dictionary, index);
        }

        // A list without a type argument is indexed as one of objects. One with two or more is
        // refused, as they do not say which is the element.
        if (type is not null && type.IsAssignableTo(typeof(IList)) && arguments.Length < 2 && isNumber)
        {
            var element = arguments is [var own] ? own : typeof(object);
            var list = CreateConversion(typeof(IList<>).MakeGenericType(element), collection, directCast: false);
            return GenericClassInstantiator.CreateGenericInstance(typeof(ListIndexerExpression<>), [element], list, index);
        }

        // Also reached when the collection's type is unknown, since null passes none of the tests
        // above.
        ExpressionParser.Warn(logErrors, $"Cannot index into type {type}");
        return null;
    }
}
