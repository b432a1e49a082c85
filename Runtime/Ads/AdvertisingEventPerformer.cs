/*
 * Hands an action text, its own default or one from the caller, to AdvertisingEvents, which parses
 * and performs it.
 */
using Engine.Injection;
using Lattix.DependencyInjection;

namespace Lattix.Ads;

/// <summary>Starts an action from a button.</summary>
public sealed class AdvertisingEventPerformer : Component, IInjectOnLoad
{
    [InjectedProperty]
    private AdvertisingEvents EventsHandler { get; set; } = null!;

    /// <summary>This component itself unless set.</summary>
    public object? EventSource { get; set; }

    public string? DefaultAction { get; set; }

    /// <summary>
    /// Without a DefaultAction nothing happens, as a null text is turned down there.
    /// </summary>
    public void PerformDefaultAction() => PerformAction(DefaultAction);

    public void PerformAction(string? action) => EventsHandler.ActivateAdvertisingAction(EventSource ?? this, action);
}
