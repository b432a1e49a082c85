/*
 * Scales the base alpha and the emission of one lamp's material by a single intensity, which
 * starts dark at 0. SetActive only picks the target; repeated calls of UpdateFade move the
 * intensity there, and Show writes both colours.
 */
using Engine.Rendering.Materials;
using PDLX.Shared;

namespace PDLX.Gameplay.Effects;

/// <summary>Fades one lamp of the starting tree in and out.</summary>
internal sealed class ChristmasTreeLightFader
{
    private static readonly PropertyId BaseColor = "_BaseColor";
    private static readonly PropertyId EmissionColor = "_EmissionColor";

    private readonly Material? material;
    private readonly Color litBase;
    private readonly Color litEmission;
    private float intensity;
    private float targetIntensity;

    public ChristmasTreeLightFader(RacingGameComponents.ChristmasTreeLight light)
    {
        // Without a renderer or a lit material the fader stays inert: material remains null, and
        // Show then writes nothing.
        if (light is not { Renderer: { } renderer, OnMaterial: { } lit })
        {
            Log.E("ChristmasTreeLight renderer is null");
            return;
        }

        // A copy, so fading this lamp leaves the lit material it came from unchanged. Its colours
        // are read before Show first darkens them.
        renderer.Material = material = new Material(lit);
        (litBase, litEmission) = (material.GetColor(BaseColor), material.GetColor(EmissionColor));
        Show();
    }

    public void SetActive(bool active) => targetIntensity = active ? 1f : 0f;

    /// <param name="fadeSpeed">The change of brightness per second; 1 is fully lit.</param>
    public void UpdateFade(float deltaTime, float fadeSpeed)
    {
        if (intensity == targetIntensity)
            return;

        intensity = Smoothing.MoveTowards(intensity, targetIntensity, deltaTime * fadeSpeed);
        Show();
    }

    private void Show()
    {
        var glow = new Color(intensity, intensity, intensity, intensity);
        material?.Set(BaseColor, litBase.WithAlpha(litBase.A * intensity)).Set(EmissionColor, litEmission * glow);
    }
}
