using Engine.UI.Animation;

namespace PDLX.Kit.Motion;

/// <summary>Staggers the <see cref="Sheen"/> of sibling objects, so that the light runs along the row.</summary>
public sealed class SheenDelayAnimator : Component
{
    private bool hasStarted;

    public Animator[] Animators { get; set; } = [];

    public string SheenLoopStateName { get; set; } = Sheen.LoopState;

    /// <summary>Seconds between one sibling and the next.</summary>
    public float SheenDelay { get; set; } = 0.2f;

    public float SheenDuration { get; set; } = Sheen.LoopSeconds;

    /// <summary>Moves every animator whose sheen is active to this object's phase of the loop.</summary>
    public void SyncPhase()
    {
        if (SheenDuration <= float.Epsilon)
            return;

        var loops = (Clock.Time - (SheenDelay * SceneObject.SiblingIndex)) / SheenDuration;
        foreach (var animator in Animators)
        {
            if (!animator.IsActiveAndEnabled || !animator.GetBool(Sheen.Active))
                continue;

            animator.Play(SheenLoopStateName, (float)(loops - Math.Floor(loops)));
            animator.Advance(0f);
        }
    }

    protected override void OnEnabled()
    {
        if (hasStarted)
            SyncPhase();
    }

    protected override void Start()
    {
        hasStarted = true;
        SyncPhase();
    }
}
