using Lattix.Util.Collections;
using Lattix.Util.VKS;
using Lattix.Util.VKS.Parser;

namespace Lattix.Util.UI;

/// <summary>Reads a map that restyles a piece of the UI. What it does not name keeps its present value.</summary>
/// <param name="context">For texts that a formula makes.</param>
internal sealed class UiSettings(IDictionary<string, object?> values, EvaluatorVariables? context)
{
    public bool HasAny(params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys)
        {
            if (values.ContainsKey(key))
                return true;
        }

        return false;
    }

    public float Number(string key, float current) => values.Get(key, current);

    /// <summary>The number without its fraction, or the current one where none is set.</summary>
    public int Whole(string key, int current) => (int)values.Get(key, (double)current);

    public bool Flag(string key, bool current) => values.Get(key, current);

    public T Choice<T>(string key, T current)
        where T : struct, Enum => ConfigurableUIComponent.GetEnum(values, key, current);

    public string Word(string key) => values.Get(key, "")!;

    public Color Color(string key, Color current) => World.Current.Text.Library.TryFindColor(Word(key), out var color) ? color : current;

    public Vector2 Pair(string keyX, string keyY, Vector2 current) => new(Number(keyX, current.X), Number(keyY, current.Y));

    /// <param name="generatorKey">Names the formula that makes the text; one without a result leaves it to the other key.</param>
    public string? Text(string key, string generatorKey, string? current)
    {
        if (values.Get<string>(generatorKey) is { } formula && Generate(formula) is { Length: > 0 } generated)
            return generated;

        return values.ContainsKey(key) ? values.GetStringValue(key) : current;
    }

    private string? Generate(string formula)
    {
        try
        {
            return ExpressionParser.ParseInfixToFunction<string>(formula, out _, logErrors: true)(context);
        }
        catch (Exception)
        {
            return null;
        }
    }
}
