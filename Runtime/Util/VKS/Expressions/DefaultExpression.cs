namespace Lattix.Util.VKS.Expressions;

/// <summary>Stands for a value that is missing: not-a-number for a number, else the default of the type.</summary>
public sealed class DefaultExpression<T>() : ConstantExpression<T>(GetDefaultValue())
{
    public static T? GetDefaultValue() => typeof(T) == typeof(double) ? (T)(object)double.NaN : default;

    public override string ToString() => typeof(T) == typeof(double) ? "double.NaN" : $"default({typeof(T).Name})";
}
