/*
 * Runs the ad's countdown frame by frame. Play stores the reward flag and the callback; Update
 * advances the time and the progress bar, and rewrites the text only when the whole second
 * changes. At zero it calls Finish, which reveals the continue button and invokes the callback.
 */
using Engine.UI.Graphics;
using Lattix.Ads.Network;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Menu.Dialogs;

namespace PDLX.Ads.HouseAd;

/// <summary>Plays the local ad network's video: a few seconds with a countdown. Closing it early forfeits the reward.</summary>
public sealed class HouseAdScreen : FocusedDialog, IAdScreen
{
    public const float DurationSeconds = 5f;

    private Action? watched;
    private bool isRewarded = true;
    private float elapsedSeconds;
    /// <summary>
    /// -1 equals no real countdown value, so the first Update writes the text. 0 means finished and
    /// stops Update, so Finish runs once.
    /// </summary>
    private int shownSecondsLeft = -1;

    public required ProgressBar Progress { get; init; }

    public required Label Status { get; init; }

    /// <summary>Appears when the ad has played to its end.</summary>
    public required SceneObject ContinueButton { get; init; }

    public void Play(bool isRewarded, Action watched)
    {
        this.isRewarded = isRewarded;
        this.watched = watched;
    }

    protected override void Update()
    {
        if (shownSecondsLeft == 0)
            return;

        // Unscaled time keeps counting while the game's time is stopped. The cap keeps the bar's
        // share at 1 or below.
        elapsedSeconds = Math.Min(DurationSeconds, elapsedSeconds + World.Clock.UnscaledDeltaTime);
        Progress.Share = elapsedSeconds / DurationSeconds;
        // Rounding up shows 0 only at the very end: after 4.2 seconds, 0.8 are left and the text
        // says 1.
        var secondsLeft = (int)MathF.Ceiling(DurationSeconds - elapsedSeconds);
        if (secondsLeft == shownSecondsLeft)
            return;

        shownSecondsLeft = secondsLeft;
        if (secondsLeft > 0)
            Status.Text = isRewarded ? $"Reward in {secondsLeft}" : $"Ends in {secondsLeft}";
        else
            Finish();
    }

    private void Finish()
    {
        Status.Text = isRewarded ? "Reward earned" : "";
        Status.Color = Palette.GoLine;
        ContinueButton.IsActive = true;
        watched?.Invoke();
    }
}
