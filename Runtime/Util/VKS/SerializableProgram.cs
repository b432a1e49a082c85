using Lattix.Saving.Serialization;
using Lattix.Util.VKS.Statements;

namespace Lattix.Util.VKS;

/// <summary>A program that configuration stores as text. It is parsed at its first use, which fails when the text has a mistake.</summary>
[SerializationInclusionStrategy(InclusionStrategyLevel.None, InclusionStrategyLevel.None)]
public sealed class SerializableProgram : IEquatable<SerializableProgram>
{
    [Serialized]
    private string? source;
    private string? parsedSource;

    public SerializableProgram() { }

    public SerializableProgram(string? text) => source = text;

    public string? Source => source;

    public bool IsEmpty => string.IsNullOrWhiteSpace(source);

    /// <exception cref="Parser.StatementParserException">The text has a mistake.</exception>
    public VKSProgram Program
    {
        get
        {
            if (field is null || parsedSource != source)
            {
                field = new VKSProgram(source ?? "");
                parsedSource = source;
            }

            return field;
        }
    }

    public static implicit operator SerializableProgram(string? text) => new(text);

    /// <summary>Runs the program and gives what it returns: null without a return, 0 for an empty program.</summary>
    public object? GetValue(EvaluatorVariables? context = null) =>
        IsEmpty ? 0.0 : (Program.RunProgram(context) as ReturnStatement)?.GetReturnValue();

    public T? GetValue<T>(EvaluatorVariables? context) => ScriptResult.To<T>(GetValue(context));

    /// <summary>Runs with the given context values, whose names begin with "$".</summary>
    public T? GetValue<T>(params ReadOnlySpan<(string Name, object? Value)> contextValues) =>
        GetValue<T>(ScriptResult.CreateContext(contextValues));

    public bool Equals(SerializableProgram? other) => other is not null && source == other.source;

    public override bool Equals(object? obj) => Equals(obj as SerializableProgram);

    public override int GetHashCode() => source?.GetHashCode() ?? 0;
}
