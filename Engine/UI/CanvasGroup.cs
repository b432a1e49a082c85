namespace Engine.UI;

/// <summary>Fades a whole subtree and decides whether it reacts.</summary>
public sealed class CanvasGroup : Component
{
    /// <summary>Multiplies the alpha of everything inside, also that of groups inside.</summary>
    public float Alpha { get; set; } = 1f;

    /// <summary>When off, no control inside reacts.</summary>
    public bool IsInteractable { get; set; } = true;

    /// <summary>When off, the pointer reaches what lies behind.</summary>
    public bool BlocksHits { get; set; } = true;

    /// <summary>Only this group counts for what is inside, not the ones further up.</summary>
    public bool IgnoresParentGroups { get; set; }
}
