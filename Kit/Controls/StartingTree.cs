using Engine.UI;
using Engine.UI.Graphics;

namespace PDLX.Kit.Controls;

/// <summary>The lights of a starting tree. A bulb is on when its picture can be seen.</summary>
public sealed class StartingTree : UiComponent
{
    private const float OnSeconds = 0.04f;
    private const float OffSeconds = 0.12f;

    public required Image PreStage { get; set; }

    public required Image Stage { get; set; }

    /// <summary>The three amber bulbs, from the top.</summary>
    public required Image[] Ambers { get; set; }

    public required Image Green { get; set; }

    public required Image Red { get; set; }

    /// <summary>Lights the bulbs in turn as a loading indicator; a negative value leaves them to other code.</summary>
    public float Progress { get; set; } = -1f;

    protected override void Update()
    {
        if (Progress < 0f)
            return;

        Fade(PreStage, 0);
        Fade(Stage, 1);
        for (var i = 0; i < Ambers.Length; i++)
            Fade(Ambers[i], i + 2);
        Fade(Green, Ambers.Length + 2);
    }

    private void Fade(Image bulb, int turn)
    {
        var isOn = (turn + 0.5f) / (Ambers.Length + 3) <= Progress;
        var step = Clock.UnscaledDeltaTime / (isOn ? OnSeconds : -OffSeconds);
        bulb.Color = bulb.Color.WithAlpha(Math.Clamp(bulb.Color.A + step, 0f, 1f));
    }
}
