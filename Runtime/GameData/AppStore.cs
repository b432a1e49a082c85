namespace Lattix.GameData;

/// <summary>The store that a build is made for; the numbers are sent.</summary>
public enum AppStore
{
    Google = 0,
    Amazon = 1,
    Generic = 2,
    Apple = 3,
}
