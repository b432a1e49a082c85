/*
 * Fills the base missions screen with the season's missions and adds the season points and a
 * countdown. Season asks the controller for the view model on each read. One controller event
 * refreshes the whole screen, the other just the points, and Update rewrites the timer.
 */
using Engine.UI.Graphics;
using PDLX.Missions;

namespace PDLX.Menu.Missions;

/// <summary>The season's missions, its points and its timer.</summary>
public sealed class SeasonalMissionsScreen : MissionsScreen
{
    private TimeSpan displayedTime;

    public required Label SeasonProgress { get; init; }

    public required Label Timer { get; init; }

    protected override string Tab => "seasonal";

    /// <summary>
    /// A locked season without missions yields a single null entry instead of an empty list.
    /// </summary>
    protected override IReadOnlyList<MissionInstance?> Missions =>
        Season is { ActiveSeasonalMissions: [], LockedForLicense: true } ? [null] : [.. Season.ActiveSeasonalMissions];

    protected override string EmptyText =>
        Season.LockedForLicense ? Texts.SeasonsLockedBehindLicenseTitle : Texts.EmptySeasonMissionBarTitle;

    private MissionsController.SeasonalMissionPanelViewModel Season => Controller.GetSeasonalMissionScreenViewModel();

    public override void RefreshScreen()
    {
        base.RefreshScreen();
        RefreshSeasonProgress();
        // Update passes this field by reference to the formatter; the reset gives it a value that
        // no countdown reaches.
        displayedTime = TimeSpan.MinValue;
    }

    public void RefreshSeasonProgress() => SeasonProgress.Text = $"{Controller.SeasonProgress}";

    protected override bool Shows(MissionType type) => type.IsSeasonal();

    protected override void Subscribe()
    {
        Controller.SeasonalMissionsUpdated += RefreshScreen;
        Controller.SeasonProgressUpdated += RefreshSeasonProgress;
    }

    /// <summary>
    /// Removes exactly the handlers that Subscribe adds, so both methods have to change together.
    /// </summary>
    protected override void Unsubscribe()
    {
        Controller.SeasonalMissionsUpdated -= RefreshScreen;
        Controller.SeasonProgressUpdated -= RefreshSeasonProgress;
    }

    protected override void Update() => Timer.Text = Controller.GetFormattedTimeUntilSeasonalChange(Timer.Text, ref displayedTime);
}
