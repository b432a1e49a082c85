using Engine.UI;
using Engine.UI.Graphics;
using Lattix.Actions;

namespace PDLX.Gameplay.Hud;

/// <summary>Says in a word or two what the player should do now, or how well it was done.</summary>
public sealed class FeedbackPanel : UiComponent
{
    private const float PunchSeconds = 0.15f;

    /// <summary>Hidden with the text while there is nothing to say.</summary>
    public required Image FeedbackImage { get; set; }

    public required Label FeedbackText { get; set; }

    /// <param name="seconds">Of game time, until the panel goes unless another message replaces this one.</param>
    /// <param name="punch">How much larger the panel comes in; below 1 smaller.</param>
    public void ShowFeedback(string message, Color color, float seconds, float punch = 1f)
    {
        (FeedbackText.Text, FeedbackImage.Color) = (message, color);
        var panel = FeedbackImage.SceneObject;
        panel.IsActive = true;

        var runner = this.GetActionRunner();
        runner.RemoveAllActions();
        runner.AddAction(new RunnableBezierAction(PunchSeconds, scale => FeedbackImage.Rect.SetShownOffset(Vector2.Zero, scale[0]), [punch, 1f, 1f]));
        runner.AddWait(seconds - PunchSeconds);
        runner.AddAction(() => panel.IsActive = false);
    }
}
