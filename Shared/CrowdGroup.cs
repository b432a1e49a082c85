/*
 * Start goes through the direct children once, varying each one's scale, animation and material
 * value, while Dress grows the shared bounds around their renderers. Update then tests those
 * bounds against the main camera's planes and switches all collected animators together. The
 * bounds are not measured again, so spectators that are added or moved later do not count.
 */
using Engine.Rendering.Materials;
using Engine.UI.Animation;

namespace PDLX.Shared;

/// <summary>Gives each spectator below it a size, a rhythm and clothes. They are animated only while visible.</summary>
public sealed class CrowdGroup : Component
{
    public const string WomanTag = "Female";

    private static readonly PropertyId Individuality = "_rand";

    private readonly Plane[] view = new Plane[6];
    private Animator[] animators = [];
    private Bounds bounds = Bounds.Empty;

    protected override void Start()
    {
        var random = SeededRandom.Shared;
        foreach (var member in SceneObject.Children)
        {
            member.Transform.LocalScale = new Vector3(member.Tag == WomanTag ? random.Between(0.93f, 1.05f) : random.Between(0.98f, 1.15f));
            // The random start keeps neighbours from moving in step; an animator without a state
            // name is left alone.
            if (member.GetComponentInChildren<Animator>(includeInactive: true) is { State.Length: > 0 } animator)
                animator.Play(animator.State, random.NextSingle());
            Dress(member, random.NextSingle());
        }

        animators = [.. SceneObject.GetComponentsInChildren<Animator>(includeInactive: true)];
        // Update disables these whenever the group is out of view, and they have to resume where
        // they stopped.
        foreach (var animator in animators)
            animator.KeepsStateWhenDisabled = true;
    }

    protected override void Update()
    {
        if (World.Rendering.MainCamera is not { } camera)
            return;

        camera.GetPlanes(view);
        var isSeen = bounds.IsInside(view);
        foreach (var animator in animators)
            animator.IsEnabled = isSeen;
    }

    private void Dress(SceneObject member, float individuality)
    {
        foreach (var renderer in member.GetComponentsInChildren<MeshRenderer>(includeInactive: true))
        {
            renderer.Values.Set(Individuality, individuality);
            renderer.CastsShadows = renderer.ReceivesShadows = false;
            renderer.Material?.IsInstanced = true;
            bounds = bounds.With(renderer.Bounds);
        }
    }
}
