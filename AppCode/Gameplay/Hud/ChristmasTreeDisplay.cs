using Engine.UI;
using Engine.UI.Graphics;
using Lattix.Actions;
using PDLX.Gameplay.Effects;

namespace PDLX.Gameplay.Hud;

/// <summary>The starting tree as a part of the HUD, large and near the car.</summary>
public sealed class ChristmasTreeDisplay : UiComponent
{
    private const float FadeSeconds = 0.125f;

    /// <summary>The only light without a lamp in the scene.</summary>
    public Image? PreStageLight { get; set; }

    public Image? StagingLight { get; set; }

    public Image? FalseStartLight { get; set; }

    /// <summary>Green first, then the amber lights from the last to the first.</summary>
    public Image?[] CountdownLights { get; set; } = [];

    public void Follow(RacingLightsManager lights)
    {
        lights.ToggleStaging += on => FadeLight(StagingLight, on);
        lights.ToggleFalseStart += on => FadeLight(FalseStartLight, on);
        lights.ToggleLight += (index, on) => FadeLight(CountdownLights[index], on);

        FadeLight(StagingLight, lights.IsStagingOn);
        FadeLight(FalseStartLight, lights.IsFalseStartOn);
        for (var i = 0; i < CountdownLights.Length; i++)
            FadeLight(CountdownLights[i], lights.IsLightOn(i));
    }

    /// <summary>Appears with only the pre-stage light on.</summary>
    public void Open()
    {
        SceneObject.IsActive = true;
        TurnAllLightsOff();
        FadeLight(PreStageLight, on: true);
    }

    public void TurnAllLightsOff()
    {
        foreach (var light in (ReadOnlySpan<Image?>)[PreStageLight, StagingLight, FalseStartLight, .. CountdownLights])
            FadeLight(light, on: false, immediately: true);
    }

    private static void FadeLight(Image? light, bool on, bool immediately = false)
    {
        if (light is null)
            return;

        var runner = light.GetActionRunner();
        runner.FinishToNextBreakPoint();
        runner.AddAction(new FadeAction(light, FadeSeconds, on ? 1f : 0f));
        if (immediately)
            runner.FinishToNextBreakPoint();
    }
}
