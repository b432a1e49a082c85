using Lattix.Util.Text;
using Lattix.Util.VKS.Expressions;

namespace Lattix.Util.VKS;

/// <summary>Converts the value of a stored formula or program to the type that the caller wants.</summary>
internal static class ScriptResult
{
    /// <summary>NaN becomes 0 for all but floating-point types. A value that does not convert is logged and gives the default.</summary>
    public static T? To<T>(object? value)
    {
        if (value is double.NaN && typeof(T) != typeof(double) && typeof(T) != typeof(float))
            value = 0;

        try
        {
            return ValueConversion.To<T>(value);
        }
        catch (InvalidCastException failure)
        {
            EngineLog.Exception(failure);
            return default;
        }
    }

    /// <summary>The same for a number, without boxing for the common types.</summary>
    public static T? To<T>(double number)
    {
        if (typeof(T) == typeof(double))
            return (T)(object)number;
        if (typeof(T) == typeof(float))
            return (T)(object)(float)number;
        if (typeof(T) == typeof(int))
            return (T)(object)Convert.ToInt32(NumberUtil.ZeroForNaN(number));
        if (typeof(T) == typeof(bool))
            return (T)(object)NumberUtil.IsNonZero(number);

        return To<T>((object)number);
    }

    /// <summary>Null when there are no values.</summary>
    public static EvaluatorVariables? CreateContext(ReadOnlySpan<(string Name, object? Value)> contextValues)
    {
        if (contextValues.IsEmpty)
            return null;

        var context = new EvaluatorVariables();
        foreach (var (name, value) in contextValues)
            context.SetContextValue(name, value);
        return context;
    }
}
