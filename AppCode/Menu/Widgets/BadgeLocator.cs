using Engine.Injection;
using Lattix.Badges;
using Lattix.DependencyInjection;
using PDLX.GameData;
using PDLX.Kit.Controls;

namespace PDLX.Menu.Widgets;

/// <summary>Points the badge on its object at a location of the catalogue, which templates cannot know when they are built.</summary>
public sealed class BadgeLocator : Component, IInjectOnLoad, IInjectionCallback
{
    public required Func<BadgeLocations, BadgeLocationBase?> Locate { get; init; }

    [InjectedProperty]
    private AppConfiguration Configuration { get; set; } = null!;

    public void PostInject(Action<object> inject) => GetComponent<BadgeView>()!.Location = Locate(Configuration.BadgeLocations);
}

public static class LocatedBadgeTemplate
{
    /// <summary>Puts a badge that follows a location on the upper right corner: <c>tab.AddBadge(at => at.NewParts)</c>.</summary>
    public static BadgeView AddBadge(this SceneObject owner, Func<BadgeLocations, BadgeLocationBase?> locate)
    {
        var badge = owner.AddBadge();
        badge.SceneObject.AddComponent(new BadgeLocator { Locate = locate });
        return badge;
    }
}
