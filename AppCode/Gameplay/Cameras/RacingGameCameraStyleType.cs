namespace PDLX.Gameplay.Cameras;

/// <summary>The player's choice of race camera. The numbers are stored, and the race scene's shots refer to them.</summary>
public enum RacingGameCameraStyleType
{
    Locked = 0,
    FirstPerson = 1,
    Dynamic = 2,
    Hood = 3,
    Follow = 4,
    Behind = 5,
    Free = 64,
}
