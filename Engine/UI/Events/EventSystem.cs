namespace Engine.UI.Events;

/// <param name="Object">Whose graphic the pointer meets.</param>
public readonly record struct UiHit(SceneObject Object, Graphics.Graphic Graphic, Canvas Canvas);

/// <summary>Turns pointers and keys into events of the UI, and knows which control has the keyboard.</summary>
public sealed class EventSystem
{
    /// <summary>How long a press must stay in place to count as held.</summary>
    public const double HoldSeconds = 0.5;

    /// <summary>Off, no event reaches the UI; what was pressed is let go without a click.</summary>
    public bool IsEnabled { get; set; } = true;

    /// <summary>The object that gets the keys.</summary>
    public SceneObject? Selected { get; private set; }
}
