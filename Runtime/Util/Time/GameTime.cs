using Lattix.GameData;

namespace Lattix.Util.Time;

/// <summary>The game clock for code without an injected <see cref="ITimeSource"/>.</summary>
public static class GameTime
{
    public static DateTime Now => Current.ConstantsManager?.Constants.Now ?? TimeUtil.BestGuessCurrentDateTime;

    public static bool UsingDeviceTime => Current.ConstantsManager?.Constants.UseLocalTime ?? false;

    private static State Current => World.State<State>();

    /// <summary>From now on the tweakable constants decide what time it is.</summary>
    public static void RegisterGameplayConfigurationConstantsManager(GameplayConfigurationConstantsManager? manager) =>
        Current.ConstantsManager = manager;

    private sealed class State
    {
        public GameplayConfigurationConstantsManager? ConstantsManager { get; set; }
    }
}
