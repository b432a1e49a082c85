using System.Collections;

namespace PDLX.Gameplay.Sounds;

/// <summary>
/// Turns the doppler effect on for driving engines and off around camera cuts: the listener jumps with the camera, which would
/// count as a huge speed.
/// </summary>
internal sealed class EngineDoppler(Component host, IReadOnlyList<VehicleAudioPlayer> players)
{
    private const int DopplerRestoreDelayFrames = 3;
    private const int RaceStartDopplerRestoreDelayFrames = 6;

    private Routine? restoreAfterCut;
    private Routine? restoreAfterStart;

    public void Suspend(bool scheduleRestore)
    {
        foreach (var player in players)
            player.SuspendDoppler();
        if (!scheduleRestore || restoreAfterStart is { IsDone: false } || !players.Any(static player => player.EngineSustainActive))
            return;

        restoreAfterCut?.Stop();
        restoreAfterCut = host.StartRoutine(Restore(DopplerRestoreDelayFrames));
    }

    /// <summary>Restores the doppler effect soon after a car has begun to drive.</summary>
    public void RestoreAfterStart()
    {
        if (restoreAfterStart is { IsDone: false })
            return;

        restoreAfterCut?.Stop();
        restoreAfterStart = host.StartRoutine(Restore(RaceStartDopplerRestoreDelayFrames));
    }

    private IEnumerator Restore(int frames)
    {
        for (; frames > 0; frames--)
            yield return null;
        foreach (var player in players)
        {
            if (player.EngineSustainActive)
                player.RestoreDoppler();
        }
    }
}
