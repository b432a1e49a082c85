namespace PDLX.Gameplay.Hud.Templates;

/// <summary>Shows an object exactly while another is active, for a part of the HUD that must be drawn elsewhere in the order.</summary>
internal sealed class ShownWith : Component
{
    public required SceneObject Leader { get; init; }

    public required SceneObject Follower { get; init; }

    protected override void LateUpdate() => Follower.IsActive = Leader.IsActive;
}
