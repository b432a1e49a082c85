namespace Engine.UI;

/// <summary>Fades a whole subtree and decides whether it reacts.</summary>
public sealed class CanvasGroup : UiComponent
{
    /// <summary>Multiplies the alpha of everything inside, also that of groups inside.</summary>
    public float Alpha { get; set; } = 1f;

    /// <summary>When off, no control inside reacts.</summary>
    public bool IsInteractable { get; set; } = true;

    /// <summary>When off, the pointer reaches what lies behind.</summary>
    public bool BlocksHits { get; set; } = true;

    /// <summary>Only this group counts for what is inside, not the ones further up.</summary>
    public bool IgnoresParentGroups { get; set; }

    /// <summary>The alpha multiplied by that of the parent groups, as of the last drawn frame.</summary>
    internal float TotalAlpha { get; private set; } = 1f;

    internal CanvasGroup? Outer { get; set; }

    /// <summary>Whether this group and the groups above it all block hits.</summary>
    internal bool BlocksAllHits => BlocksHits && (Outer is null || IgnoresParentGroups || Outer.BlocksAllHits);

    /// <summary>Whether controls may react at this place: no group from here upwards forbids it.</summary>
    public static bool AllowsInteraction(SceneObject from)
    {
        for (var place = from; place is not null; place = place.Parent)
        {
            if (place.GetComponent<CanvasGroup>() is not { IsEnabled: true } group)
                continue;
            if (!group.IsInteractable)
                return false;
            if (group.IgnoresParentGroups)
                return true;
        }

        return true;
    }

    internal void FindTotalAlpha() => TotalAlpha = Outer is null || IgnoresParentGroups ? Alpha : Alpha * Outer.TotalAlpha;

    protected internal override void OnEnabled() => SceneObject.NotifyTreeChanged();

    protected internal override void OnDisabled() => SceneObject.NotifyTreeChanged();
}
