using Engine.Rendering;
using Engine.UI.Graphics;

namespace Lattix.Actions;

/// <summary>Fades everything that can be seen of an object and of what lies under it, also of its inactive parts.</summary>
public static class FadeActionExtensions
{
    /// <summary>UI graphics fade beside their own colour, so canvas groups and colours stay as they are.</summary>
    public static IEnumerable<IDestructible> Fadables(this SceneObject obj)
    {
        foreach (var sprite in obj.GetComponentsInChildren<SpriteRenderer>(includeInactive: true))
            yield return sprite;
        foreach (var renderer in obj.GetComponentsInChildren<MeshRenderer>(includeInactive: true))
            yield return renderer;
        foreach (var graphic in obj.GetComponentsInChildren<Graphic>(includeInactive: true))
            yield return graphic.Renderer;
    }

    public static DurationAction FadeTo(this SceneObject obj, float duration, float opacity) =>
        new CompositeAction(obj.Fadables().Select(fadable => new FadeAction(fadable, duration, opacity)));

    public static DurationAction Fade(this SceneObject obj, float duration, float startOpacity, float endOpacity) =>
        new CompositeAction(obj.Fadables().Select(fadable => new FadeAction(fadable, duration, startOpacity, endOpacity)));

    /// <summary>Activates the object and fades it in to the opacity it has by then.</summary>
    public static SequenceAction FadeIn(this SceneObject obj, float duration) =>
        new(
            new RunnableAction(() => obj.IsActive = true),
            new CompositeAction(obj.Fadables().Select(fadable => new FadeAction(fadable, duration, 0f, startOpacityGiven: true)))
        );

    /// <summary>Fades the object out and deactivates it. Its opacity is then as it was, so that it can be shown again.</summary>
    public static SequenceAction FadeOut(this SceneObject obj, float duration)
    {
        var fadables = obj.Fadables().ToArray();
        var restore = new CompositeAction();
        return new SequenceAction(
            new RunnableAction(() =>
            {
                foreach (var fadable in fadables)
                    restore.And(new FadeAction(fadable));
            }),
            obj.FadeTo(duration, 0f),
            new RunnableAction(() => obj.IsActive = false),
            restore
        );
    }
}
