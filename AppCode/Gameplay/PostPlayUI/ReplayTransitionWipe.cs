using PDLX.Kit.Motion;

namespace PDLX.Gameplay.PostPlayUI;

/// <summary>Covers the screen and uncovers it again at once, to hide the jump to the start of a replay.</summary>
public sealed class ReplayTransitionWipe : Component
{
    private Action? whenCovered;
    private Action? whenRevealed;

    public required Wipe Wipe { get; init; }

    public void ShowWipe(Action? onCoverComplete, Action? onRevealComplete)
    {
        whenCovered = onCoverComplete;
        whenRevealed = onRevealComplete;
        SceneObject.IsActive = true;
        Wipe.Cover();
    }

    protected override void OnCreated()
    {
        Wipe.Covered += OnCovered;
        Wipe.Uncovered += OnUncovered;
    }

    private void OnCovered()
    {
        Wipe.Uncover();
        whenCovered?.Invoke();
    }

    private void OnUncovered()
    {
        SceneObject.IsActive = false;
        whenRevealed?.Invoke();
    }
}
