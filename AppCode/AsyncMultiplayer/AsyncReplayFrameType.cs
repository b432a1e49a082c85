namespace PDLX.AsyncMultiplayer;

/// <summary>Why a moment of a race was recorded. Replays store the names.</summary>
public enum AsyncReplayFrameType
{
    start = 0,
    launchRpm = 1,
    launchAngle = 2,
    shift = 3,
    finish = 4,
    step = 5,
}
