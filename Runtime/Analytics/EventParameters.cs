using System.Collections;
using Engine.Json;
using Lattix.GameData;

namespace Lattix.Analytics;

/// <summary>One event with its details.</summary>
public sealed class EventParameters(AnalyticsTarget target, string eventName, JsonMap? parameters)
    : IEnumerable<KeyValuePair<string, object?>>
{
    private const string NullText = "null";

    public EventParameters(AnalyticsTarget target, string eventName)
        : this(target, eventName, []) { }

    public AnalyticsTarget Target { get; } = target;

    public string EventName { get; } = eventName;

    /// <summary>Values are plain ones or items of the catalogue.</summary>
    public JsonMap? Parameters { get; private set; } = parameters;

    /// <summary>Null for a missing one.</summary>
    public object? this[string name]
    {
        get => Parameters?.GetValueOrDefault(name);
        set => (Parameters ??= [])[name] = value;
    }

    public static EventParameters ToBackend(string eventName, JsonMap? parameters = null) =>
        new(AnalyticsTarget.Backend, eventName, parameters);

    public static EventParameters ToAttribution(string eventName, JsonMap? parameters = null) =>
        new(AnalyticsTarget.Attribution, eventName, parameters);

    /// <exception cref="ArgumentException">The event has a value of that name.</exception>
    public void Add(string name, object? value) => (Parameters ??= []).Add(name, value);

    /// <summary>For a service that knows no items. The event stays as it is.</summary>
    public JsonMap? GetFormattedParameters(Func<IItem, object?> itemFormatter, bool nullAsString)
    {
        if (Parameters is null || !Parameters.Values.Any(NeedsFormat))
            return Parameters;

        return new JsonMap(
            Parameters.Select(entry => KeyValuePair.Create(entry.Key, NeedsFormat(entry.Value) ? Format(entry.Value) : entry.Value))
        );

        bool NeedsFormat(object? value) => value is IItem || (value is null && nullAsString);
        object? Format(object? value) => value is IItem item ? itemFormatter(item) : NullText;
    }

    public IEnumerator<KeyValuePair<string, object?>> GetEnumerator() => (Parameters ?? []).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
