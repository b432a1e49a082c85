/*
 * Gives the cameras of a race scene their targets and picks the ones that show a replay. Validate
 * has to come first: it throws for a missing group, camera or director, and AimAt and
 * PickRandomShots then use those groups unchecked. AimAt points the cameras at the two cars, and
 * Retarget moves those on one target to another. PickUniversalShots checks its own three cameras,
 * because Validate leaves the universal group out, while PickRandomShots takes one from each of
 * the other groups.
 */
using Engine.Rendering.Cameras;
using Engine.Rendering.Timelines;
using Lattix.Util.Collections;
using PDLX.Shared;
using static PDLX.Shared.CommonVehicleComponents;
using static PDLX.Shared.ReplayCameraComponents;

namespace PDLX.Gameplay.PostPlayUI.Replay;

/// <summary>Prepares the replay cameras of a race scene and chooses the shots of a run among them.</summary>
internal static class ReplayCameraSets
{
    /// <exception cref="InvalidOperationException">A set outside the universal group is incomplete.</exception>
    public static void Validate(this ReplayCameraComponents cameras)
    {
        // The null-conditional access turns a missing group into a null list, which is then
        // reported by name.
        ValidateCameraSet(cameras.Establishing?.All, nameof(cameras.Establishing));
        ValidateCameraSet(cameras.PreLaunch?.All, nameof(cameras.PreLaunch));
        ValidateCameraSet(cameras.Launch?.All, nameof(cameras.Launch));
        ValidateCameraSet(cameras.Race?.All, nameof(cameras.Race));
        ValidateCameraSet(cameras.Finish?.All, nameof(cameras.Finish));
    }

    /// <param name="opponent">Null in a solo race; the cameras then take the player's points.</param>
    /// <param name="leader">What the universal race shot follows.</param>
    public static void AimAt(this ReplayCameraComponents cameras, ReplayCameraPoints player, ReplayCameraPoints? opponent, Transform leader)
    {
        var driver = player.FirstPerson;
        // Without an opponent the rival's cameras follow the driver, and the hood and trunk
        // cameras look at the player's own first-person point.
        var rival = opponent?.FirstPerson ?? driver;

        Aim(cameras.Race.BackRightWheel, player.BackRightWheel);
        Aim(cameras.Race.FrontRightWheel, player.FrontRightWheel);
        Aim(cameras.Race.TracksidePlayerSide, driver);
        Aim(cameras.Race.TracksideOpponentSide, rival);
        Aim(cameras.Race.Roof, player.Roof);
        Aim(cameras.Race.UpTracksidePlayerSide, driver);
        Aim(cameras.Race.TracksideCenter, driver);

        Aim(cameras.Finish.TracksideOpponentSide, rival);
        Aim(cameras.Finish.TracksidePlayerSide, driver);
        Aim(cameras.Finish.PlayerHood, player.Hood, lookAt: rival);
        Aim(cameras.Finish.PlayerTrunk, player.Trunk, lookAt: rival);

        Aim(cameras.Universal.Launch, driver);
        Aim(cameras.Universal.Race, leader);
        Aim(cameras.Universal.Finish, driver);
        // Each photo finish camera follows the car of the other side: the player's side is picked
        // when the player lost, so the winner is in view.
        Aim(cameras.Universal.PhotoFinishPlayerSide, rival);
        Aim(cameras.Universal.PhotoFinishOpponentSide, driver);
    }

    /// <summary>Keeps the cameras of a solo race from watching the empty lane.</summary>
    public static void Retarget(this ReplayCameraComponents cameras, Transform from, Transform to)
    {
        // Sets without a camera or with another target are passed over. Look-at targets are
        // neither compared nor changed.
        foreach (var set in cameras.All.Where(set => set?.Camera?.TrackingTarget == from))
            Aim(set, to);
    }

    /// <returns>Null when the scene lacks one of the three.</returns>
    public static CameraSet[]? PickUniversalShots(this ReplayCameraComponents cameras, UniversalReplaySequence sequence)
    {
        var finish =
            sequence.UsePhotoFinishOpponentSide ? cameras.Universal.PhotoFinishOpponentSide
            : sequence.UsePhotoFinishPlayerSide ? cameras.Universal.PhotoFinishPlayerSide
            : cameras.Universal.Finish;
        // The order matches LaunchShot, RaceShot and FinishShot (0, 1, 2), the values that
        // PickShot returns.
        CameraSet?[] shots = [cameras.Universal.Launch, cameras.Universal.Race, finish];
        return Array.TrueForAll(shots, static shot => shot is { Camera: not null, Director: not null })
            ? [.. shots.OfType<CameraSet>()]
            : null;
    }

    /// <param name="forced">An index into each group's full list, set by the developer console; any other number leaves it to chance.</param>
    public static CameraSet[] PickRandomShots(
        this ReplayCameraComponents cameras,
        List<int> forced,
        bool isPhotoFinish,
        bool isOpponentAhead
    )
    {
        return
        [
            Pick(0, cameras.Establishing.All, []),
            Pick(1, cameras.PreLaunch.All, []),
            Pick(2, cameras.Launch.All, []),
            Pick(3, cameras.Race.All, isOpponentAhead ? [] : cameras.Race.OpponentAheadOnly),
            Pick(4, cameras.Finish.All, isPhotoFinish ? [] : cameras.Finish.PhotoFinishOnly),
        ];

        // A forced index overrides the unsuitable list; one outside the group, such as -1, gives
        // null and falls through to chance. With [2, -1], slot 0 takes its third camera if it has
        // one, and slots 1 to 4 are random. The final ! relies on Validate and on a camera being
        // left once the unsuitable ones are removed.
        CameraSet Pick(int slot, List<CameraSet?> all, List<CameraSet?> unsuitable) =>
            (slot < forced.Count ? all.ElementAtOrDefault(forced[slot]) : null) ?? all.Except(unsuitable).ToList().RandomElement()!;
    }

    private static void Aim(CameraSet? set, Transform? track, Transform? lookAt = null)
    {
        // A null track clears the target, whereas a null lookAt leaves the camera's setting alone.
        set?.Camera?.TrackingTarget = track;
        if (lookAt is not null)
            set?.Camera?.LookAtTarget = lookAt;
    }

    private static void ValidateCameraSet(List<CameraSet?>? sets, string name)
    {
        if (sets is null or [])
            throw new InvalidOperationException($"PostPlayReplay: {name} camera set is null or empty");

        foreach (var (index, set) in sets.Index())
        {
            // The arms are tried from the top, so a set with neither camera nor director is
            // reported for the camera only.
            var fault = set switch
            {
                null => "is null",
                { Camera: null } => $"has null {nameof(VirtualCamera)}",
                { Director: null } => $"has null {nameof(TimelinePlayer)}",
                _ => null,
            };
            if (fault is not null)
                throw new InvalidOperationException($"PostPlayReplay: {name} camera at index {index} {fault}");
        }
    }
}
