using Engine.Injection;
using Engine.Rendering;
using Engine.Rendering.Materials;
using Engine.UI;
using Engine.UI.Animation;
using Engine.UI.Graphics;
using Lattix.Actions;
using Lattix.DependencyInjection;
using PDLX.Kit.Motion;
using PDLX.Tips;

namespace PDLX.Crates.Opening;

/// <summary>Shows a crate's 3D model inside the dialog. The model stands far from the scene, before a camera that draws into a picture.</summary>
public sealed class CrateStage : Component, IInjectOnLoad
{
    /// <summary>The state of a model's animator that opens the lid.</summary>
    public const string OpenState = "Open";

    /// <summary>Every object of a model must be on this layer.</summary>
    public const int Layer = 29;

    private const float CrateTraumaAmount = 0.5f;
    private const float ShakeDelaySeconds = 0.1f;
    private const float LightSeconds = 0.25f;

    /// <summary>The share of the opening after which light comes out of the crate.</summary>
    private const float LidFliesAt = 0.8f;

    /// <summary>Smooths the edges also at qualities without anti-aliasing.</summary>
    private const float Oversampling = 1.5f;

    private static readonly Vector3 Studio = new(0f, -3000f, 0f);
    private static readonly Vector3 Eye = new(0f, 1.6f, -4.3f);
    private static readonly Vector3 Aim = new(0f, 0.98f, 0f);

    private SceneObject? studio;
    private Task loading = Task.CompletedTask;
    private Animator? crateAnimator;

    public required RawImage Picture { get; init; }

    public required ObjectShaker Shaker { get; init; }

    /// <summary>The glow and the embers of the open crate.</summary>
    public required CanvasGroup Light { get; init; }

    public required CrateSounds Sounds { get; init; }

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    [InjectedProperty]
    private TipsService Tips { get; set; } = null!;

    public void Load(Crate crate)
    {
        studio = SceneObject.Scene!.Create("Crate studio");
        studio.Transform.Position = Studio;
        var size = Picture.Rect.Rect.Size * Oversampling * (SceneObject.GetComponentInParent<Canvas>()?.ScaleFactor ?? 1f);
        var texture = new RenderTexture("crate", Math.Max(1, (int)size.X), Math.Max(1, (int)size.Y));
        var camera = new SceneObject("Camera", studio).AddComponent(
            new Camera
            {
                FieldOfView = 33f,
                FarClip = 20f,
                Clear = CameraClear.SolidColor,
                BackgroundColor = Color.Clear,
                LayerMask = 1u << Layer,
                HasEffects = false,
                Target = texture,
            }
        );
        camera.Transform.LocalPosition = Eye;
        camera.Transform.LookAt(Studio + Aim);
        Picture.Texture = texture;
        AsyncUtil.FireAndForget(loading = LoadModelAsync(crate));
    }

    /// <summary>Waits for the model, drops it and opens it. Without a model only the light comes on.</summary>
    public IAction Open() =>
        new WaitUntilConditionAction(() => loading.IsCompleted)
            .ThenRun(() => World.Rendering.IsCovered = true)
            .ThenRun(() => crateAnimator?.Play(OpenState))
            .ThenWait(ShakeDelaySeconds)
            .ThenRun(Slam)
            .Then(WaitForOpening(LidFliesAt))
            .ThenRun(() => this.AddAction(new FadeAction(Light, LightSeconds, 1f)))
            .Then(WaitForOpening(1f))
            .ThenRun(Sounds.PlayBurst);

    /// <summary>Drops the crate out of the window.</summary>
    public IAction Leave(float duration) =>
        new RunnableAction(() => World.Rendering.IsCovered = false).Then(
            SceneObject.Rect.MoveBy(duration, new Vector2(0f, -Picture.Rect.Rect.Height)).EaseIn() & new FadeAction(Light, duration, 0f)
        );

    protected override void OnEnabled()
    {
        Tips.TipShown += HideCrate;
        Tips.TipDismissed += ShowCrate;
    }

    protected override void OnDisabled()
    {
        Tips.TipShown -= HideCrate;
        Tips.TipDismissed -= ShowCrate;
        World.Rendering.IsCovered = false;
    }

    protected override void OnDestroyed() => studio.OrNone()?.Destroy();

    private async Task LoadModelAsync(Crate crate)
    {
        if (crate.Prefab is not { IsValid: true } || await DI.InstantiateAsync(crate.Prefab, studio) is not { } model)
            return;

        model.Transform.LocalPosition = Vector3.Zero;
        crateAnimator = model.GetComponent<Animator>();
    }

    private WaitUntilConditionAction WaitForOpening(float share) =>
        new(() => crateAnimator is not { State: OpenState } || crateAnimator.NormalizedTime >= share);

    private void Slam()
    {
        Shaker.SetTrauma(CrateTraumaAmount);
        Sounds.PlaySlam();
        Sounds.PlayOpen();
    }

    private void HideCrate() => Picture.IsEnabled = false;

    private void ShowCrate() => Picture.IsEnabled = true;
}
