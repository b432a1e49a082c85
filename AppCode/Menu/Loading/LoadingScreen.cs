using Engine.Drawing;
using Engine.Injection;
using Engine.UI.Animation;
using Engine.UI.Graphics;
using Lattix.Actions;
using Lattix.DependencyInjection;
using Lattix.Util.Collections;
using Lattix.Util.Content;
using PDLX.Analytics;
using PDLX.GameData;
using PDLX.RaceEvents;

namespace PDLX.Menu.Loading;

/// <summary>
/// Covers the window while the game loads: a wipe plays in, tells how far things are, and plays out again. The first one
/// lives as long as the process.
/// </summary>
public sealed class LoadingScreen : Component, IInjectOnLoad, IInjectionCallback, IFocusable
{
    private const string StartLoading = "StartLoading";
    private const string FinishLoading = "FinishLoading";

    private LoadingStatusLine statusLine = LoadingStatusLine.Empty;

    private int tipLevel;

    [InjectedProperty]
    public LoadingScreenLocator Locator { get; set; } = null!;

    [InjectedProperty]
    public FocusManager FocusManager { get; set; } = null!;

    [InjectedProperty]
    public AppConfiguration Configuration { get; set; } = null!;

    // Set by the template

    /// <summary>Its clips call the methods that tell when the wipe covers everything.</summary>
    public required Animator Wipe { get; set; }

    public required Image Logo { get; set; }

    public required Label StatusText { get; set; }

    public required SceneObject ProgressBarContainer { get; set; }

    public required Image ProgressBar { get; set; }

    public required SceneObject TipContainer { get; set; }

    public required Label TipText { get; set; }

    /// <summary>True while nothing behind the screen can be seen.</summary>
    [NotSerialized]
    public bool IsWipeFullyCovering { get; private set; }

    /// <summary>True from the call that shows the screen until one that hides it.</summary>
    [NotSerialized]
    public bool IsShowing { get; private set; }

    public int FocusPriority => FocusPriorities.Loading;

    public void PostInject(Action<object> inject)
    {
        if (Locator.Current is null)
            Locator.Register(this);
    }

    public IFocusable.BackPressedResult BackPressed() => IFocusable.BackPressedResult.Canceled;

    /// <param name="showTipsForLevel">The player's level; 0 shows no tips.</param>
    /// <param name="configureDisplayedContent">Called after the previous content has been cleared.</param>
    /// <param name="onCoverComplete">Called when the wipe covers the whole window.</param>
    public void ShowLoadingScreen(
        bool showLoadingProgress,
        int showTipsForLevel,
        Action? configureDisplayedContent,
        Action? onCoverComplete
    )
    {
        if (IsShowing)
        {
            Log.E("Can't show loading screen while already showing.");
            return;
        }

        Log.D("Showing loading screen.");
        Wipe.KeepsStateWhenDisabled = true;
        IsShowing = true;
        this.GetActionRunner().RemoveAllActions();
        FocusManager.PushFocus(this);
        SceneObject.IsActive = true;
        Wipe.SetTrigger(StartLoading);
        IsWipeFullyCovering = false;

        ShowStatus(LoadingStatusLine.Empty);
        ProgressBar.FillAmount = 0f;
        configureDisplayedContent?.Invoke();
        ProgressBarContainer.IsActive = showLoadingProgress;
        Logo.OverrideSprite = null;
        tipLevel = showTipsForLevel;
        TipContainer.IsActive = tipLevel > 0;
        if (tipLevel > 0)
            RotateTip(userInitiated: false);
        if (onCoverComplete is not null)
            QueueAfter(() => IsWipeFullyCovering, onCoverComplete);
    }

    /// <param name="onRevealComplete">Called when the wipe has left the window.</param>
    public void HideWipe(Action? onRevealComplete = null)
    {
        Log.D("Hiding loading screen.");

        // A wipe that is leaving already would keep the trigger, and use it to open the next one too early.
        if (IsShowing)
            Wipe.SetTrigger(FinishLoading);
        IsShowing = false;
        this.GetActionRunner().RemoveAllActions();

        // The screen goes when the wipe has taken the trigger and has left.
        QueueAfter(
            () => !Wipe.GetBool(FinishLoading) && !IsWipeFullyCovering && Wipe.NormalizedTime >= 1f,
            () =>
            {
                onRevealComplete?.Invoke();
                FocusManager.PopFocus(this);
                SceneObject.IsActive = false;
            }
        );
    }

    /// <summary>Hides the screen without the wipe.</summary>
    public void HideWipeImmediate()
    {
        Log.D("Hiding loading screen immediately.");
        Wipe.KeepsStateWhenDisabled = false;
        World.Rendering.IsCovered = false;
        SceneObject.IsActive = false;
        FocusManager.PopFocus(this);
        IsShowing = false;
    }

    // What it shows

    /// <summary>Announces a race on a track.</summary>
    public void SetLoadingScreenInfo(RaceTrack? track, string statusText)
    {
        ProgressBarContainer.IsActive = true;
        TipContainer.IsActive = tipLevel > 0;
        ProgressBar.FillAmount = 0f;
        Logo.OverrideSprite = null;
        ContentLoaderHelper.LoadSprite(track?.Logo, Logo, ShowLogo, assignSprite: false);
        ShowStatus(new LoadingStatusLine(statusText));
    }

    /// <param name="percentComplete">From 0 to 1; at 0 or below, without a status, the progress is hidden.</param>
    /// <param name="status">Dots at its end come one by one.</param>
    /// <param name="progress">Detail such as "1.2 MB / 4.0 MB"; may be empty.</param>
    public void UpdateProgress(float percentComplete, string status, string? progress)
    {
        if (percentComplete <= 0f && status.Length == 0)
        {
            ProgressBarContainer.IsActive = false;
            statusLine = LoadingStatusLine.Empty;
            return;
        }

        ProgressBarContainer.IsActive = true;
        ShowStatus(LoadingStatusLine.Parse(status, progress));
        ProgressBar.FillAmount = percentComplete;
    }

    public void HideProgress() => UpdateProgress(-1f, "", "");

    public void UpdateProgress(float percentComplete, string status) =>
        UpdateProgress(percentComplete, status, $"{MathF.Round(percentComplete * 100f):F0}%");

    /// <summary>A single full stop ends a sentence and stays; more of them are dots that come one by one.</summary>
    public void UpdateStatus(string status) =>
        ShowStatus(LoadingStatusLine.Parse(status) is { MaxDots: > 1 } animated ? animated : new LoadingStatusLine(status));

    /// <summary>Shows another tip; a click on the tip calls it.</summary>
    public void NextTip() => RotateTip(userInitiated: true);

    // Called by the wipe's clips

    public void SetWipeFullyCovered() => IsWipeFullyCovering = World.Rendering.IsCovered = true;

    public void SetWipeNotFullyCovered() => IsWipeFullyCovering = World.Rendering.IsCovered = false;

    protected override void OnCreated()
    {
        if (Locator.Current == this)
            World.Scenes.KeepAcrossLoads(SceneObject);
        else
            SceneObject.Destroy();
    }

    protected override void Update()
    {
        var now = Clock.UnscaledTime;
        if (statusLine.IsAnimated && statusLine.DotCountAt(now) != statusLine.DotCountAt(now - Clock.UnscaledDeltaTime))
            StatusText.Text = statusLine.TextAt(now);
    }

    protected override void OnDestroyed() => Locator.Unregister(this);

    /// <summary>A logo that arrives after the wipe has covered the window is not shown, because it would pop in.</summary>
    private void ShowLogo(Sprite? logo)
    {
        if (!IsWipeFullyCovering)
            Logo.OverrideSprite = logo;
    }

    private void ShowStatus(LoadingStatusLine line)
    {
        statusLine = line;
        StatusText.Text = line.TextAt(Clock.UnscaledTime);
    }

    private void RotateTip(bool userInitiated)
    {
        var tips = (Configuration.Tips?.LoadingScreenTips ?? [])
            .Where(tip => tipLevel >= tip.MinLevel && (tip.MaxLevel < 1 || tip.MaxLevel >= tipLevel))
            .Select(static tip => tip.Tip)
            .Distinct()
            .ToList();
        if (tips.Count == 0)
        {
            TipText.Text = "";
            return;
        }

        if (tips.Count > 1)
            tips.Remove(TipText.Text);
        TipText.Text = tips.RandomElement()!;
        AnalyticsTipsEvents.LoadingTipShown(TipText.Text, tipLevel, auto: !userInitiated);
    }

    private void QueueAfter(Func<bool> condition, Action action)
    {
        this.AddAction(new WaitUntilConditionAction(condition));
        this.AddAction(() => action());
    }
}
