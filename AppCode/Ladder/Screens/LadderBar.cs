/*
 * Shows rank, points and fill of the ladder, and plays the last change of points that
 * LadderService has saved as pending. RunPostRacePresentationRoutine builds a path from the old
 * points to the new ones and walks it, either by the share of trophies that have landed or by
 * time. Only its end clears the pending data, so a presentation that was cut short can start again
 * from OnEnabled. The fields path and coinsRemaining hold the state of a run, and OnDisabled
 * resets both.
 */
using System.Collections;
using Engine.Injection;
using Engine.UI;
using Engine.UI.Graphics;
using Lattix.Badges;
using Lattix.DependencyInjection;
using PDLX.FlyingCoins;

namespace PDLX.Ladder.Screens;

/// <summary>The player's rank and points on the home page. After a race, trophies fly in and fill it, or it slides back.</summary>
public sealed class LadderBar : Component, IInjectOnLoad, IInjectionCallback
{
    private const float SlideSeconds = 0.4f;
    private const float ShortestPath = 0.001f;

    /// <summary>Set while a presentation runs.</summary>
    private LadderBarPath? path;
    /// <summary>
    /// Keeps OnEnabled from presenting before Start has run, and OnDestroyed from removing a
    /// handler that was never added.
    /// </summary>
    private bool hasStarted;
    private int coinCount;
    private int coinsRemaining;

    /// <summary>Its right anchor is the fill.</summary>
    public required RectTransform Bar { get; init; }

    public required Label CurrentProgressText { get; init; }

    public required Label CurrentRankText { get; init; }

    public required BadgeView Badge { get; init; }

    public required SingleFlyingCoinTargetComponent TrophyTarget { get; init; }

    public LadderProgressDialog? LadderProgressDialog { get; set; }

    private LadderConfiguration Config => Ladder.Config;

    [InjectedProperty]
    private FlyingCoinService FlyingCoins { get; set; } = null!;

    [InjectedProperty]
    private LadderService Ladder { get; set; } = null!;

    [InjectedProperty]
    private LicenseManager License { get; set; } = null!;

    public void PostInject(Action<object> inject)
    {
        Badge.Location = Config.RewardBadgeLocation;
        TrophyTarget.ScriptableCoinType = Config.LadderFlyingCoinType;
    }

    public void ApplyLicenseVisibility() => SceneObject.IsActive = License.IsLicenseComplete;

    /// <summary>While a presentation is pending it shows the points from before the race, where the presentation starts.</summary>
    public void RefreshStaticDisplay()
    {
        var points = Ladder.HasPendingGarageBarPresentation() ? Ladder.PointsBeforeLastLadderCommit : Ladder.CurrentPoints;
        Show(points, Config.GetNormalizedProgressInCurrentRank(points));
    }

    public void OpenLadderProgress() => LadderProgressDialog?.Initialize(Ladder, Config);

    /// <param name="fill">From 0 to 1.</param>
    public void SetBarNormalized(float fill) => Bar.AnchorMax = Bar.AnchorMax with { X = Math.Clamp(fill, 0f, 1f) };

    public void TryStartPostRacePresentationIfPending()
    {
        if (IsActiveAndEnabled)
            StartRoutine(RunPostRacePresentationRoutine());
    }

    public IEnumerator RunPostRacePresentationRoutine()
    {
        // A path that is already set means that another run is going on, which must not be started
        // twice.
        if (path is not null || !License.IsLicenseComplete || !Ladder.HasPendingGarageBarPresentation())
            yield break;

        path = new LadderBarPath(Config, Ladder.PointsBeforeLastLadderCommit, Ladder.PointsAfterLastLadderCommit);
        coinCount = Ladder.PendingPositiveTrophyVisualCount;
        if (path.Length > ShortestPath)
        {
            // Losses slide, and so does a gain too small for a trophy: 0.4 points round to a count
            // of 0.
            var hasWon = path.PointsAfter > path.PointsBefore && coinCount > 0;
            yield return hasWon && Config.LadderFlyingCoinType is { } trophies ? FlyTrophies(trophies) : Slide();
        }

        // Has to come before RefreshStaticDisplay, which would otherwise show the points from
        // before the race again.
        Ladder.ClearPendingGaragePresentation();
        path = null;
        coinsRemaining = 0;
        RefreshStaticDisplay();
    }

    public void OnTrophyCoinCollected(int count)
    {
        // Trophies that land after OnDisabled or after the end of a run are ignored; path is null
        // by then, and ShowPathAt needs it.
        if (coinsRemaining < 1)
            return;

        coinsRemaining -= count;
        // With 20 trophies of which 5 have landed, 15 remain and the bar stands at 1 - 15/20, a
        // quarter of the path.
        ShowPathAt(1f - ((float)coinsRemaining / coinCount));

        // If the page closes now, the rest of the trophies fly at its next start.
        Ladder.OffsetPendingTrophyCount(-count);
    }

    protected override void Start()
    {
        hasStarted = true;
        Ladder.MonthTurned += RefreshStaticDisplay;
        RefreshStaticDisplay();
    }

    protected override void OnDestroyed()
    {
        if (hasStarted)
            Ladder.MonthTurned -= RefreshStaticDisplay;
    }

    /// <summary>Makes up for a presentation that was missed or cut short while another page was open.</summary>
    protected override void OnEnabled()
    {
        if (hasStarted)
            TryStartPostRacePresentationIfPending();
    }

    protected override void OnDisabled()
    {
        LadderProgressDialog?.Close();
        path = null;
        coinsRemaining = 0;
    }

    private IEnumerator FlyTrophies(IFlyingCoinType trophies)
    {
        coinsRemaining = coinCount;
        ShowPathAt(0f);
        FlyingCoins.PrepareToDispenseCoins(trophies, coinCount);
        var flight = FlyingCoins.DispenseCoinsOfTypeAsync(trophies);
        yield return new WaitUntil(() => flight.IsCompleted);
    }

    private IEnumerator Slide()
    {
        // The loop stops short of the full share; the final values come from RefreshStaticDisplay
        // at the end of the presentation.
        for (var passed = 0f; passed < SlideSeconds; passed += Clock.DeltaTime)
        {
            ShowPathAt(passed / SlideSeconds);
            yield return null;
        }
    }

    private void ShowPathAt(float share) => Show(path!.PointsAt(share), path.FillAt(share));

    private void Show(float points, float fill)
    {
        var rank = Config.GetRankForPoints(points);
        CurrentRankText.Text = $"Rank {rank:N0}";
        // Rounding down keeps the text from showing a threshold as reached too early: 39.9 points
        // read 39 / 40 in the built-in table. At the top rank GetMinPointsForRank caps the rank,
        // so the goal stays at the last threshold.
        CurrentProgressText.Text = $"{MathF.Floor(points):N0} / {Config.GetMinPointsForRank(rank + 1):N0}";
        SetBarNormalized(fill);
    }
}
