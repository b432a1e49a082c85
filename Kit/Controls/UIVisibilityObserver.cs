using System.Collections;
using Engine.Frames;
using Engine.UI;
using Engine.UI.Graphics;

namespace PDLX.Kit.Controls;

/// <summary>Reports when the graphic on its object scrolls into or out of view. A change that is undone at once is not reported.</summary>
public sealed class UIVisibilityObserver : Component
{
    private const double SettleSeconds = 0.1;

    private Graphic? graphic;
    private Routine? pendingReport;
    private bool wasVisible;
    private bool isVisible;

    [Serialized]
    public UiEvent BecameVisible { get; } = new();

    [Serialized]
    public UiEvent BecameHidden { get; } = new();

    protected override void OnEnabled()
    {
        graphic ??= GetComponent<Graphic>() ?? throw new InvalidOperationException($"'{Name}' has no graphic to observe.");
        graphic.CullChanged += OnCullChanged;

        // Starts from the opposite, so that the present state is reported once.
        wasVisible = graphic.Renderer.IsCulled;
        OnCullChanged(graphic.Renderer.IsCulled);
    }

    protected override void OnDisabled()
    {
        graphic?.CullChanged -= OnCullChanged;
        pendingReport?.Stop();
        var isLeavingView = isVisible;
        (wasVisible, isVisible) = (false, false);
        if (isLeavingView)
            BecameHidden.Invoke();
    }

    private void OnCullChanged(bool isCulled)
    {
        isVisible = !isCulled;
        if (isVisible == wasVisible)
            return;

        pendingReport?.Stop();
        pendingReport = StartRoutine(Report());
    }

    private IEnumerator Report()
    {
        yield return new WaitSeconds(SettleSeconds);
        if (wasVisible == isVisible)
            yield break;

        wasVisible = isVisible;
        (isVisible ? BecameVisible : BecameHidden).Invoke();
    }
}
