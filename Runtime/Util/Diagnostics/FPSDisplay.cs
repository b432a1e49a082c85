/*
 * Measures the unscaled length of frames and paints the statistics as a screen layer. Update
 * gathers the totals, extremes and recent frames and feeds the graph; Paint only reads them.
 * Enabling and disabling the component adds and removes its layer, so Toggle shows or hides the
 * display by switching its scene object. Find also sees a hidden display, which keeps Toggle from
 * creating a second one.
 */
using System.Globalization;
using Engine.Drawing;
using Engine.Text;
using Engine.UI;

namespace Lattix.Util.Diagnostics;

/// <summary>Shows over everything else how long the frames take, as numbers and as a moving graph.</summary>
public sealed class FPSDisplay : Component, IScreenLayer
{
    private const int LinesPerScreen = 50;
    private const int RecentFrames = 10;

    private readonly FrameRateGraph graph = new();
    private readonly float[] lastTen = new float[RecentFrames];
    private int totalFrames;
    private float totalTime;
    private float lastFrame;
    private float longest;
    /// <summary>
    /// Starts at infinity so that the first frame replaces it; from 0 the minimum would never rise.
    /// </summary>
    private float shortest = float.PositiveInfinity;

    int IScreenLayer.Order => int.MaxValue;

    public static void Toggle()
    {
        if (Find() is { } display)
            display.SceneObject.IsActive = !display.SceneObject.IsActive;
        else
            World.Current.Scenes.Persistent.Create(nameof(FPSDisplay)).AddComponent<FPSDisplay>();
    }

    /// <summary>Creates the display; one that is hidden stays so.</summary>
    public static void Show()
    {
        if (Find() is null)
            Toggle();
    }

    public static void Hide()
    {
        if (Find() is not null)
            Toggle();
    }

    void IScreenLayer.Paint(Painter painter)
    {
        // Before the first Update the average would be 0 / 0.
        if (totalFrames == 0)
            return;

        var screen = World.Platform.Screen;
        var lineHeight = (float)screen.Height / LinesPerScreen;
        // Heights count from the bottom edge, so text starts at the full height and Write lowers
        // top after each line.
        var top = (float)screen.Height;
        Write("Average", totalTime / totalFrames);
        Write("Last Frame", lastFrame);
        Write("Last Ten", lastTen.Average());
        Write("Longest", longest);
        Write("Shortest", shortest);

        var width = screen.Width / 2f;
        // Keeps the graph's 4:1 shape: a screen 1920 wide gives 960 by 240, hung below the last
        // text line.
        var height = width * FrameRateGraph.Height / FrameRateGraph.Width;
        painter.Draw(graph.Texture, new Rect(width, top - height, width, height), Color.White);

        void Write(string title, float seconds)
        {
            // A frame of 0.02 seconds reads "20.0 ms (50 fps)".
            var text = string.Create(CultureInfo.InvariantCulture, $"{title}: {seconds * 1000f:0.0} ms ({1f / seconds:0.} fps)");
            var style = new TextStyle
            {
                Size = lineHeight,
                Horizontal = HorizontalAlignment.Right,
                IsRich = false,
            };
            painter.Draw(World.Text.Lay(text, style, new Vector2(screen.Width, lineHeight)), new Vector2(0f, top), Color.White);
            top -= lineHeight;
        }
    }

    protected override void OnEnabled() => World.Layers.Add(this);

    protected override void OnDisabled() => World.Layers.Remove(this);

    protected override void Update()
    {
        lastFrame = Clock.UnscaledDeltaTime;
        totalTime += lastFrame;
        // The count before its increment picks the slot: with 12 frames counted, slot 2 is
        // overwritten, which holds the oldest of the ten.
        lastTen[totalFrames % RecentFrames] = lastFrame;
        totalFrames++;
        longest = Math.Max(longest, lastFrame);
        shortest = Math.Min(shortest, lastFrame);
        graph.Add(lastFrame, lastTen.Average());
    }

    private static FPSDisplay? Find() => World.Current.Scenes.Persistent.Find<FPSDisplay>(includeInactive: true);
}
