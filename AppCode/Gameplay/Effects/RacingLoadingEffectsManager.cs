/*
 * Covers the loading phase of a race with hurried clouds and a camera manager set to loading.
 * BeginLoading and EndLoading form a pair guarded by isLoading, so repeated calls do nothing.
 * EndLoading enables the intro and destroys the component, which therefore serves one loading
 * only.
 */
using Engine.Rendering.Materials;
using Lattix.DependencyInjection;
using PDLX.Gameplay.Cameras;
using PDLX.Shared;

namespace PDLX.Gameplay.Effects;

/// <summary>Speeds up the clouds until the cars are ready, and then lets the intro run.</summary>
public sealed class RacingLoadingEffectsManager : Component, IInjectOnLoad
{
    private const float CloudSpeedMultiplier = 20f;

    private static readonly PropertyId CloudSpeed = "_CloudSpeed";

    private RacingGameCameraManager cameraManager = null!;
    private RacingGameComponents components = null!;
    private SkyboxStaticFromCapture? staticSky;
    /// <summary>
    /// Set only while the hurried copy is in use, and so also the sign that there is a sky to
    /// restore.
    /// </summary>
    private Material? originalSky;
    private bool isLoading;

    public void Initialize(RacingGameCameraManager cameraManager, RacingGameComponents components)
    {
        this.cameraManager = cameraManager;
        this.components = components;
        staticSky = SceneObject.GetComponentInChildren<SkyboxStaticFromCapture>(includeInactive: true);
    }

    public void BeginLoading()
    {
        if (isLoading)
            return;

        isLoading = cameraManager.Loading = true;
        if (staticSky is null)
            HurryClouds();
    }

    public void EndLoading()
    {
        if (!isLoading)
            return;

        isLoading = cameraManager.Loading = false;
        RestoreSky();
        components.IntroSequenceSelector.IsEnabled = true;
        Destroy();
    }

    /// <summary>
    /// Covers removal in the middle of loading. After EndLoading it does nothing, as the sky is
    /// already back.
    /// </summary>
    protected override void OnDestroyed() => RestoreSky();

    private void HurryClouds()
    {
        originalSky = World.Rendering.Look.Sky;
        if (originalSky is null)
            return;

        // The speed is changed on a copy, so the original keeps its own and can simply be put
        // back.
        var sky = new Material(originalSky);
        if (sky.Has(CloudSpeed))
            sky.Set(CloudSpeed, originalSky.GetFloat(CloudSpeed) * CloudSpeedMultiplier);
        World.Rendering.Look.Sky = sky;
    }

    private void RestoreSky()
    {
        if (originalSky is null)
            return;

        World.Rendering.Look.Sky = originalSky;
        originalSky = null;
    }
}
