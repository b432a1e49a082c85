/*
 * Names the states that LicenseManager.GetEventState derives from the saved counts.
 */
namespace PDLX.Ladder;

public enum LicenseEventState
{
    Locked = 0,
    Active = 1,
    Completed = 2,
}
