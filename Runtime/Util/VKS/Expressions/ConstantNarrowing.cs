/*
 * Turns a constant double into a constant of a primitive parameter type, so that a call can pass
 * the number 3 where a method takes an int. Whole numbers in range convert by value, and names
 * such as MaxValue become the value of that name in the target type. Otherwise the result is null,
 * on which FunctionExpression gives up the call.
 */
namespace Lattix.Util.VKS.Expressions;

/// <summary>Lets constant numbers stand for parameters of narrower types.</summary>
internal static class ConstantNarrowing
{
    /// <summary>The constant as the target type, or null when it does not fit exactly.</summary>
    public static IEvaluatorExpression? ConstNumericDowncastFromDouble(Type target, IEvaluatorExpression arg)
    {
        if (!target.IsPrimitive || arg is not ITypedEvaluatorExpression<double> { IsConstant: true } number)
            return null;

        var value = number.GetValue();
        var name = arg is VariableExpression or SignExpression ? arg.ToString() : null;
        // A bool has to be written as true or false; the number 1 gives null. The types nint and
        // nuint have no type code of their own, so the last arm compares them directly.
        return Type.GetTypeCode(target) switch
        {
            TypeCode.Boolean => name is "true" or "false" ? new ConstantExpression<bool>(value != 0.0) : null,
            TypeCode.Single => NarrowToSingle(value, name),
            TypeCode.Char => Narrow<char>(value, name),
            TypeCode.SByte => Narrow<sbyte>(value, name),
            TypeCode.Byte => Narrow<byte>(value, name),
            TypeCode.Int16 => Narrow<short>(value, name),
            TypeCode.UInt16 => Narrow<ushort>(value, name),
            TypeCode.Int32 => Narrow<int>(value, name),
            TypeCode.UInt32 => Narrow<uint>(value, name),
            TypeCode.Int64 => Narrow<long>(value, name),
            TypeCode.UInt64 => Narrow<ulong>(value, name),
            _ => target == typeof(nint) ? Narrow<nint>(value, name)
            : target == typeof(nuint) ? Narrow<nuint>(value, name)
            : null,
        };
    }

    /// <summary>
    /// Only whole numbers go by value, so 0.5 gives null. A MaxValue beyond the float range fails
    /// the first test and is then matched by its name.
    /// </summary>
    private static ConstantExpression<float>? NarrowToSingle(double value, string? name) =>
        double.IsInteger(value) && Math.Abs(value) <= float.MaxValue
            ? new((float)value)
            : name switch
            {
                "Epsilon" => new(float.Epsilon),
                "-Epsilon" => new(-float.Epsilon),
                "MaxValue" => new(float.MaxValue),
                "MinValue" => new(float.MinValue),
                "NaN" => new(float.NaN),
                "Infinity" => new(float.PositiveInfinity),
                "-Infinity" => new(float.NegativeInfinity),
                _ => null,
            };

    /// <summary>
    /// For a byte, 255 converts, while 256 and 2.5 give null unless the name matches. NaN and the
    /// infinities are not whole numbers, so they fail the first test too.
    /// </summary>
    private static ConstantExpression<T>? Narrow<T>(double value, string? name)
        where T : struct, INumber<T>, IMinMaxValue<T> =>
        double.IsInteger(value) && value >= double.CreateSaturating(T.MinValue) && value <= double.CreateSaturating(T.MaxValue)
            ? new(T.CreateSaturating(value))
            : name switch
            {
                "MaxValue" => new(T.MaxValue),
                "MinValue" => new(T.MinValue),
                _ => null,
            };
}
