using Lattix.GameData;

namespace Lattix.Util.Time;

/// <summary>The game clock for code without an injected <see cref="ITimeSource"/>.</summary>
public static class GameTime
{
    private static GameplayConfigurationConstantsManager? constantsManager;

    public static DateTime Now => constantsManager?.Constants.Now ?? TimeUtil.BestGuessCurrentDateTime;

    public static bool UsingDeviceTime => constantsManager?.Constants.UseLocalTime ?? false;

    /// <summary>From now on the tweakable constants decide what time it is.</summary>
    public static void RegisterGameplayConfigurationConstantsManager(GameplayConfigurationConstantsManager? manager) =>
        constantsManager = manager;

    internal static void Reset() => constantsManager = null;
}
