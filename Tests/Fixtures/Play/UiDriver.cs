using Engine.Input;
using Engine.UI.Animation;
using Engine.UI.Controls;
using Engine.UI.Events;
using Engine.UI.Graphics;

namespace Tests.Play;

/// <summary>
/// Plays with the UI as a player does: sees what is on the screen, presses it by its title, types and drags. What a player
/// could not reach, because it is hidden, covered or switched off, fails the test and says why.
/// </summary>
public sealed class UiDriver(TestWorld test)
{
    /// <summary>Presses and drags take this many frames, as a hand's do.</summary>
    private const int FramesHeld = 3;

    private World World => test.World;

    /// <summary>All texts that can be read now, from the back to the front.</summary>
    public IEnumerable<string> ShownTexts =>
        World
            .Scenes.FindAll<Label>()
            .Where(label => label.IsActiveAndEnabled && label.Text.Length > 0)
            .Select(label => label.Layout.ShownText);

    public bool Shows(string text) => ShownTexts.Any(shown => shown.Contains(text, StringComparison.Ordinal));

    /// <summary>Presses the control with this title, or with this object name when it has no text.</summary>
    public void Press(string title) => Press(Find<Selectable>(title));

    public void Press(Component control) => PressAt(ReachablePlace(control));

    /// <summary>Presses whatever is there.</summary>
    /// <param name="place">In window pixels, y up.</param>
    public void PressAt(Vector2 place)
    {
        Move(place, isPressed: true);
        Hold(FramesHeld);
        Move(place, isPressed: false);
        Hold(1);
    }

    /// <summary>Presses a control with a hand that slips by a few pixels.</summary>
    public void PressSlipping(string title)
    {
        var place = ReachablePlace(Find<Selectable>(title));
        Drag(place, place + new Vector2(12f, 4f));
    }

    /// <summary>Keeps a control pressed for a while.</summary>
    public void PressLong(string title, double seconds)
    {
        var place = ReachablePlace(Find<Selectable>(title));
        Move(place, isPressed: true);
        test.Advance(seconds);
        Move(place, isPressed: false);
        Hold(1);
    }

    /// <summary>Puts the mouse somewhere without pressing.</summary>
    public void Hover(Component target) => Move(ReachablePlace(target), isPressed: false);

    /// <summary>Clicks into the field with this name, title or placeholder and replaces its text.</summary>
    public void Type(string field, string text)
    {
        Press(Find<TextInput>(field));
        ReplaceText(text);
    }

    /// <summary>Types over the text of the field that has the keyboard.</summary>
    public void ReplaceText(string text)
    {
        PressKey(Key.LeftControl, Key.A);
        World.Input.Enqueue(new TypedText(text));
        Hold(1);
    }

    /// <summary>Presses the keys together and lets go of them.</summary>
    public void PressKey(params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys)
            World.Input.Enqueue(new KeyPress(key));
        Hold(FramesHeld);
        foreach (var key in keys)
            World.Input.Enqueue(new KeyRelease(key));
        Hold(1);
    }

    /// <summary>Takes one thing by its title or name and lets go of it over another.</summary>
    public void Drag(string what, string onto) => Drag(ReachablePlace(Find<Component>(what)), ScreenPlace(Find<Component>(onto)));

    public void Drag(Vector2 from, Vector2 to)
    {
        Move(from, isPressed: true);
        for (var step = 1; step <= FramesHeld; step++)
            Move(Vector2.Lerp(from, to, step / (float)FramesHeld), isPressed: true);
        Move(to, isPressed: false);
        Hold(1);
    }

    /// <summary>Turns the wheel over something; above 0 is away from the hand.</summary>
    public void Scroll(string over, float steps) => Scroll(ReachablePlace(Find<Component>(over)), steps);

    public void Scroll(Vector2 over, float steps)
    {
        Move(over, isPressed: false);
        World.Input.Enqueue(new WheelTurn(new Vector2(0f, steps)));
        Hold(1);
    }

    /// <summary>Lets the game run until an animation has come to a state, for at most ten seconds of game time.</summary>
    public void WaitFor(Animator animator, string state) =>
        WaitUntil(() => animator.State == state, $"'{animator.Name}' to come to '{state}' (it is in '{animator.State}')");

    /// <summary>Lets the game run until a clip of the animator calls a method.</summary>
    public void WaitForCall(Animator animator, string method)
    {
        var isCalled = false;
        void Hear(string name) => isCalled |= name == method;

        animator.Called += Hear;
        WaitUntil(() => isCalled, $"'{animator.Name}' to call '{method}' (it is in '{animator.State}')");
        animator.Called -= Hear;
    }

    public void WaitUntil(Func<bool> isMet, string what)
    {
        for (var frames = 0; !isMet(); frames++)
        {
            Assert.True(frames < 600, $"Waited for {what}. On the screen: {string.Join(" | ", ShownTexts)}");
            test.AdvanceFrames(1);
        }
    }

    /// <summary>A component on the object with this name, or around the text with this title.</summary>
    public T Find<T>(string title)
        where T : Component
    {
        var found = World
            .Scenes.FindAll<Label>()
            .Where(label => label.Text.Length > 0 && label.Layout.ShownText == title)
            .Select(label => label.SceneObject.GetComponentInParent<T>())
            .Concat(World.Scenes.FindAll<T>().Where(component => component.Name == title))
            .FirstOrDefault(component => component is { IsActiveAndEnabled: true });
        Assert.True(found is not null, $"There is no {typeof(T).Name} '{title}'. On the screen: {string.Join(" | ", ShownTexts)}");
        return found;
    }

    private static Vector2 ScreenPlace(Component target)
    {
        var rect = target.SceneObject.Rect;
        var center = rect.TransformPoint(new Vector3(rect.Rect.Center, 0f));
        return new Vector2(center.X, center.Y);
    }

    private Vector2 ReachablePlace(Component target)
    {
        var place = ScreenPlace(target);
        var hit = World.Ui.Events.FindFirstHit(place)?.Object;
        Assert.True(hit is not null, $"'{target.Name}' cannot be reached at {place}: nothing takes the pointer there.");
        var isReached =
            IsInside(hit, target.SceneObject)
            || IsInside(target.SceneObject, hit)
            || IsInside(target.SceneObject, EventSystem.FindHandler<IPointerClickHandler>(hit));
        Assert.True(isReached, $"'{target.Name}' cannot be reached at {place}: '{hit.Name}' is in front.");
        Assert.True(target is not Selectable { CanInteract: false }, $"'{target.Name}' cannot be used now.");
        return place;
    }

    private static bool IsInside(SceneObject place, SceneObject? outer)
    {
        for (var above = place; above is not null; above = above.Parent)
        {
            if (above == outer)
                return true;
        }

        return false;
    }

    private void Move(Vector2 place, bool isPressed)
    {
        World.Input.Enqueue(new Touch(0, place, isPressed));
        test.AdvanceFrames(1);
    }

    private void Hold(int frames) => test.AdvanceFrames(frames);
}
