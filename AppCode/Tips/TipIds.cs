/*
 * Names the tips that code requests from TipsService. A value must equal the ID of an entry in
 * TipsConfiguration, because ShowTip only logs an error for an ID it cannot find.
 */
namespace PDLX.Tips;

/// <summary>The tips that code asks for. The catalogue check makes sure that each of them exists.</summary>
public static class TipIds
{
    /// <summary>
    /// The values of first-time tips are also stored in the save game's SeenTipIds. Changing one
    /// makes its tip count as unseen again.
    /// </summary>
    public const string FirstCarPartUnlock = "first-car-part-unlock";
    public const string FirstCarRestorationProgress = "first-car-restoration-progress";
    public const string CarRestorationComplete = "car-restoration-complete";
    public const string FirstCrewMember = "first-crew-member";
    public const string NewCarDifference = "new-car-difference";
    public const string FirstPartUnlocked = "first-part-unlocked";
    public const string PartsDragAndDrop = "parts-drag-and-drop";
    public const string PartsPartUpgrading = "parts-part-upgrading";
    public const string StartOpeningFirstCrate = "start-opening-first-crate";
    public const string CrateReadyToOpen = "crate-ready-to-open";
    public const string FirstTimeRedlight = "first-time-redlight";
    public const string RaceWinRewards = "race-win-rewards";
    public const string FirstTimeOnPlayModeScreen = "first-time-on-play-mode-screen";
    public const string ChangeRaceCamera = "change-race-camera";

    // The race shows only the texts of these.
    public const string LaunchMechanic = "launch-mechanic";
    public const string GreenLightRelease = "green-light-release";
    public const string FirstTimeFalseStart = "first-time-false-start";
    public const string FirstTimeShift = "first-time-shift";

    /// <summary>
    /// GetFields without flags returns the public fields, so a new public constant is included by
    /// itself. The cast and GetRawConstantValue need them to be string constants.
    /// </summary>
    public static IEnumerable<string> All => typeof(TipIds).GetFields().Select(static constant => (string)constant.GetRawConstantValue()!);
}
