using System.Globalization;
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;

namespace Lattix.Badges;

/// <summary>Shows on a part of the menu that something new lies behind it: a dot, and how much it is.</summary>
public sealed class BadgeView : Component, IInjectOnLoad
{
    private bool isCreated;

    public BadgeLocationBase? Location { get; set; }

    /// <summary>Shows one thing of the location instead of all; it has a dot but no number.</summary>
    public string ChildLocation { get; set; } = "";

    /// <summary>Visible while anything is unseen.</summary>
    public SceneObject? Dot { get; set; }

    public Label? CountText { get; set; }

    /// <summary>When set, the badge stays visible once it has appeared.</summary>
    public bool Persistent { get; set; }

    [InjectedProperty]
    private IBadgeService? Service { get; set; }

    /// <summary>Points it at another thing of the location.</summary>
    public void ResetChildLocation(string childLocation)
    {
        ChildLocation = childLocation;
        if (!isCreated || Service is null)
            return;

        Service.UnregisterCallback(Location, OnCountChanged);
        Service.RegisterCallback(Location, OnCountChanged);
        Refresh(Service.GetCount(Location, childLocation));
    }

    public void MarkSeen() => Service?.MarkSeen(Location);

    protected override void OnCreated() => isCreated = true;

    protected override void Start()
    {
        if (Location is not null && Dot is not null)
            ResetChildLocation(ChildLocation);
    }

    protected override void OnDestroyed() => Service?.UnregisterCallback(Location, OnCountChanged);

    private void OnCountChanged(string? changedChildLocation, int count)
    {
        if (ChildLocation.Length == 0)
            Refresh(count);
        else if (changedChildLocation is null || changedChildLocation == ChildLocation)
            Refresh(Service!.GetCount(Location, ChildLocation));
    }

    private void Refresh(int count)
    {
        CountText?.Text = count > 0 && ChildLocation.Length == 0 ? count.ToString(CultureInfo.InvariantCulture) : "";
        Dot?.IsActive = count > 0;
        if (count > 0 && Persistent)
            Service!.UnregisterCallback(Location, OnCountChanged);
    }
}
