using Engine.Objects;

namespace Lattix.Util;

/// <summary>A program that configuration stores as text. It is parsed at its first use, which fails when the text has a mistake.</summary>
public sealed class SerializableProgram : IEquatable<SerializableProgram>
{
    [Serialized] private string? source;

    public SerializableProgram()
    {
    }

    public SerializableProgram(string? text) => source = text;

    public string? Source => source;

    public bool IsEmpty => string.IsNullOrWhiteSpace(source);

    public VKSProgram Program => throw new NotImplementedException();

    public static implicit operator SerializableProgram(string? text) => new(text);

    /// <summary>Runs the program and gives what it returns: null without a return, 0 for an empty program.</summary>
    public object? GetValue(EvaluatorVariables? context = null) => throw new NotImplementedException();

    public T? GetValue<T>(EvaluatorVariables? context) => throw new NotImplementedException();

    /// <summary>Runs with the given context values, whose names begin with "$".</summary>
    public T? GetValue<T>(params ReadOnlySpan<(string Name, object? Value)> contextValues) => throw new NotImplementedException();

    public bool Equals(SerializableProgram? other) => other is not null && source == other.source;

    public override bool Equals(object? obj) => Equals(obj as SerializableProgram);

    public override int GetHashCode() => source?.GetHashCode() ?? 0;
}
