/*
 * Builds a countdown overlay and drives it from the frame update. AddTo puts a canvas on the
 * owner, hangs a shadowed label below it and attaches the component, which then rewrites the label
 * each frame until the time is used up. FrameRateRecording subscribes to OnCompletion to stop a
 * timed recording.
 */
using Engine.Text;
using Engine.UI;
using Engine.UI.Graphics;

namespace Lattix.DesignConsole.Screens.Device;

/// <summary>Counts 30 seconds of game time down in the upper right corner of the window.</summary>
internal sealed class Timer : Component
{
    private const int LinesPerScreen = 23;
    private const int ShadowsPerScreen = 276;

    private float timeRemaining = 30f;

    public event Action? OnCompletion;

    public required Label TextBox { get; init; }

    /// <param name="owner">A root object of the UI; it becomes the countdown's canvas.</param>
    public static Timer AddTo(SceneObject owner)
    {
        var screen = owner.World.Platform.Screen;
        var side = Math.Min(screen.Width, screen.Height);
        owner.AddComponent(new Canvas { ReferenceSize = new Vector2(screen.Width, screen.Height), SortOrder = short.MaxValue });

        var text = SceneObject.CreateUi("Countdown", owner);
        text.Rect.Stretch().AnchorMin = new Vector2(0f, 0.9f);
        var label = text.AddComponent(
            new Label
            {
                FontSize = side / LinesPerScreen,
                Horizontal = HorizontalAlignment.Right,
                Vertical = VerticalAlignment.Top,
                IsHitTarget = false,
            }
        );
        // Integer division scales the text with the shorter side: 1080 gives a font size of 46 and
        // an offset of 3. A side below 276 would give 0 and hide the shadow, hence the minimum of
        // 1.
        var offset = Math.Max(1, side / ShadowsPerScreen);
        text.AddComponent(new Shadow { Color = Color.Black, Distance = new Vector2(offset, -offset) });
        return owner.AddComponent(new Timer { TextBox = label });
    }

    protected override void Update()
    {
        timeRemaining -= Clock.DeltaTime;
        if (timeRemaining > 0f)
        {
            TextBox.Text = $"Seconds Remaining\n{timeRemaining:F2}";
            return;
        }

        TextBox.Text = "";
        // Disabled before the event is raised, so that later frames don't raise it again.
        IsEnabled = false;
        OnCompletion?.Invoke();
    }
}
