using Engine.Injection;
using Engine.UI.Events;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;

namespace Lattix.Ads;

/// <summary>Starts the actions that the links of a text carry.</summary>
public sealed class LinkActionPerformer : Component, IInjectOnLoad, IPointerClickHandler
{
    [InjectedProperty]
    private AdvertisingEvents EventsHandler { get; set; } = null!;

    /// <summary>This component itself unless set.</summary>
    public object? EventSource { get; set; }

    /// <summary>A click beside a link counts for the one that is nearest.</summary>
    public bool UseNearestLink { get; set; }

    public void OnPointerClick(PointerEvent pointer)
    {
        var text = SceneObject.GetComponent<Label>()!;
        if (
            (
                UseNearestLink
                    ? text.NearestLink(pointer.PressPosition, pointer.PressCamera)
                    : text.LinkAt(pointer.PressPosition, pointer.PressCamera)
            ) is
            { } link
        )
            OpenLink(link);
    }

    public void OpenLink(string link) => EventsHandler.ActivateAdvertisingAction(EventSource ?? this, link);

    protected override void Start() => SceneObject.GetComponent<Label>()!.IsHitTarget = true;
}
