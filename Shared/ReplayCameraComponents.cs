/*
 * Holds the replay's camera sets in one record per phase, plus a universal group, and can switch
 * them all off together. Each group lists its slots in its own All, the component joins those
 * lists, and DeactivateAll walks the result. OnCreated runs this once, so the sets start switched
 * off and whoever wants a shot has to activate its object. A slot may be null, and the lists keep
 * such nulls, so callers must check each entry.
 */
using Engine.Rendering.Cameras;
using Engine.Rendering.Timelines;

namespace PDLX.Shared;

/// <summary>The replay cameras, grouped by the phase of the race that they show.</summary>
public sealed class ReplayCameraComponents : Component
{
    /// <summary>
    /// The groups start as empty records, so reading their lists works before any camera is
    /// assigned. Slots are init-only: to change one later, replace the whole group.
    /// </summary>
    public EstablishingCameras Establishing { get; set; } = new();

    public PreLaunchCameras PreLaunch { get; set; } = new();

    public LaunchCameras Launch { get; set; } = new();

    public RaceCameras Race { get; set; } = new();

    public FinishCameras Finish { get; set; } = new();

    public UniversalCameras Universal { get; set; } = new();

    public float PlaybackSpeed { get; set; } = 1f;

    /// <summary>
    /// Builds a new list on each read, so it follows replaced groups, and changing the list changes
    /// no group. It has 5 + 4 + 4 + 7 + 7 + 5 = 32 entries, empty slots included.
    /// </summary>
    public List<CameraSet?> All => [.. Establishing.All, .. PreLaunch.All, .. Launch.All, .. Race.All, .. Finish.All, .. Universal.All];

    public void DeactivateAll()
    {
        foreach (var set in All)
        {
            // A set without a Director has no object to switch and is passed over, even if its
            // Camera is assigned.
            if (set?.SceneObject is { } camera)
                camera.IsActive = false;
        }
    }

    /// <summary>
    /// Sets the speed back to 1, whatever was assigned before this runs.
    /// </summary>
    protected override void OnCreated()
    {
        PlaybackSpeed = 1f;
        DeactivateAll();
    }

    /// <summary>A camera and the timeline that moves it.</summary>
    public sealed record CameraSet
    {
        public TimelinePlayer? Director { get; init; }

        public VirtualCamera? Camera { get; init; }

        /// <summary>The object that switches the whole set on and off.</summary>
        public SceneObject? SceneObject => Director?.SceneObject;
    }

    public sealed record EstablishingCameras
    {
        public CameraSet? FrontCenter { get; init; }

        public CameraSet? FrontPlayerSide { get; init; }

        public CameraSet? FrontOpponentSide { get; init; }

        public CameraSet? BackPlayerSide { get; init; }

        public CameraSet? BackOpponentSide { get; init; }

        /// <summary>
        /// DeactivateAll reaches a camera only through these lists, so a slot added to a group must
        /// be added to its All as well.
        /// </summary>
        public List<CameraSet?> All => [FrontCenter, FrontPlayerSide, FrontOpponentSide, BackPlayerSide, BackOpponentSide];
    }

    public sealed record PreLaunchCameras
    {
        public CameraSet? BackCenter { get; init; }

        public CameraSet? SideCarView { get; init; }

        public CameraSet? FrontPlayerSide { get; init; }

        public CameraSet? FrontOpponentSide { get; init; }

        public List<CameraSet?> All => [BackCenter, SideCarView, FrontPlayerSide, FrontOpponentSide];
    }

    public sealed record LaunchCameras
    {
        public CameraSet? FrontCenter { get; init; }

        public CameraSet? SideView { get; init; }

        public CameraSet? TracksidePlayerSide { get; init; }

        public CameraSet? BehindForward { get; init; }

        public List<CameraSet?> All => [FrontCenter, SideView, TracksidePlayerSide, BehindForward];
    }

    public sealed record RaceCameras
    {
        public CameraSet? BackRightWheel { get; init; }

        public CameraSet? FrontRightWheel { get; init; }

        public CameraSet? TracksidePlayerSide { get; init; }

        public CameraSet? TracksideOpponentSide { get; init; }

        public CameraSet? Roof { get; init; }

        public CameraSet? UpTracksidePlayerSide { get; init; }

        public CameraSet? TracksideCenter { get; init; }

        public List<CameraSet?> All =>
            [BackRightWheel, FrontRightWheel, TracksidePlayerSide, TracksideOpponentSide, Roof, UpTracksidePlayerSide, TracksideCenter];

        /// <summary>
        /// These two are also in All, so a caller that wants to keep them for this one case has to
        /// take them out of All itself. Sets are records and compare by value: two with the same
        /// Director and Camera count as equal in such a search.
        /// </summary>
        public List<CameraSet?> OpponentAheadOnly => [BackRightWheel, FrontRightWheel];
    }

    public sealed record FinishCameras
    {
        public CameraSet? TracksideOpponentSide { get; init; }

        public CameraSet? TracksidePlayerSide { get; init; }

        public CameraSet? PlayerHood { get; init; }

        public CameraSet? PlayerTrunk { get; init; }

        public CameraSet? PhotoFinishTopDown { get; init; }

        public CameraSet? AngledPlayerSide { get; init; }

        public CameraSet? AngledOpponentSide { get; init; }

        public List<CameraSet?> All =>
            [TracksideOpponentSide, TracksidePlayerSide, PlayerHood, PlayerTrunk, PhotoFinishTopDown, AngledPlayerSide, AngledOpponentSide];

        /// <summary>
        /// Also a part of All, but in a different order, so do not carry an index from one list to
        /// the other.
        /// </summary>
        public List<CameraSet?> PhotoFinishOnly => [PlayerHood, TracksidePlayerSide];
    }

    public sealed record UniversalCameras
    {
        public CameraSet? Launch { get; init; }

        public CameraSet? Race { get; init; }

        public CameraSet? Finish { get; init; }

        public CameraSet? PhotoFinishPlayerSide { get; init; }

        public CameraSet? PhotoFinishOpponentSide { get; init; }

        /// <summary>
        /// These belong to the component's All too, and so are switched off along with the phases'
        /// own cameras.
        /// </summary>
        public List<CameraSet?> All => [Launch, Race, Finish, PhotoFinishPlayerSide, PhotoFinishOpponentSide];
    }
}
