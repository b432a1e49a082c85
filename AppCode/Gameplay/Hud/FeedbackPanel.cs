using Engine.UI;
using Engine.UI.Graphics;
using Lattix.Actions;

namespace PDLX.Gameplay.Hud;

/// <summary>The animation with which a feedback message appears.</summary>
public enum FeedbackTone
{
    Plain,

    /// <summary>Pops in enlarged.</summary>
    Praise,

    /// <summary>Shakes sideways.</summary>
    Blame,
}

/// <summary>Says in a word or two what the player should do now, or how well it was done.</summary>
public sealed class FeedbackPanel : UiComponent
{
    private const float MotionSeconds = 0.25f;
    private const float BurstScale = 0.22f;
    private const float ShakeWay = 14f;
    private const float ShakeSwings = 3f;
    private const float PromptSeconds = 1000f;

    private bool isPrompting;

    /// <summary>The panel behind the text. Both are hidden while there is no message.</summary>
    public required Image FeedbackImage { get; set; }

    public required Label FeedbackText { get; set; }

    /// <param name="seconds">How long the message stays in game time, unless another one replaces it.</param>
    public void ShowFeedback(string message, Color color, float seconds, FeedbackTone tone = FeedbackTone.Plain)
    {
        isPrompting = false;
        FeedbackText.Text = message;
        FeedbackImage.Color = color;
        var panel = FeedbackImage.SceneObject;
        panel.IsActive = true;

        var runner = this.GetActionRunner();
        runner.RemoveAllActions();
        runner.AddAction(new RunnableBezierAction(MotionSeconds, rest => Move(tone, rest[0]), [1f, 0f]));
        runner.AddWait(seconds - MotionSeconds);
        runner.AddAction(() => panel.IsActive = false);
    }

    /// <summary>Shows a message until it is replaced or withdrawn.</summary>
    public void ShowPrompt(string message, Color color)
    {
        ShowFeedback(message, color, PromptSeconds);
        isPrompting = true;
    }

    /// <summary>Hides the message of <see cref="ShowPrompt"/>; any other one stays.</summary>
    public void WithdrawPrompt()
    {
        if (isPrompting)
            FeedbackImage.SceneObject.IsActive = false;
    }

    /// <param name="rest">From 1 to 0.</param>
    private void Move(FeedbackTone tone, float rest)
    {
        var shake = tone == FeedbackTone.Blame ? ShakeWay * rest * MathF.Sin(rest * ShakeSwings * MathF.Tau) : 0f;
        Rect.SetShownOffset(new Vector2(shake, 0f), tone == FeedbackTone.Praise ? 1f + (BurstScale * rest * rest) : 1f);
    }
}
