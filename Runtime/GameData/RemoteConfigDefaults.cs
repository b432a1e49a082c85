using Engine.Injection;
using Lattix.DependencyInjection;

namespace Lattix.GameData;

/// <summary>Supplies the values of hosted keys that the service does not have yet.</summary>
public sealed class RemoteConfigDefaults : Component, IInjectOnLoad
{
    /// <summary>No key may stand here twice.</summary>
    public KeyValuePair[] Entries { get; set; } = [];

    [InjectedProperty]
    public IRemoteConfigFetcher RemoteConfigFetcher { get; set; } = null!;

    protected override void Start() =>
        AsyncUtil.FireAndForget(
            RemoteConfigFetcher.SetDefaultsAsync(Entries.ToDictionary(entry => entry.Key, entry => (object?)entry.Value))
        );

    public sealed record KeyValuePair(string Key, string Value);
}
