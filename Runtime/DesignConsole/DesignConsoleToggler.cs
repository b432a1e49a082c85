/*
 * Guards the console with an enabled flag and opens it on a gesture. The first successful enabling
 * creates the listener through the factory; later changes only switch that same listener on or
 * off. The listener checks the input in Update and creates the window on the first request, then
 * reuses it for as long as it is alive. DisplayConsole and DesignConsoleDisplaying work only with
 * the nested listener class: with another implementation, the first does nothing and the second is
 * false.
 */
using Engine.Injection;
using Engine.Input;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.Util.Device;

namespace Lattix.DesignConsole;

/// <summary>Watches for the gesture that opens the console.</summary>
public interface IConsoleDisplayListener
{
    void SetActive(bool isActive);
}

/// <summary>Decides whether the console can be opened. Until it is enabled, nothing of the console exists.</summary>
public sealed class DesignConsoleToggler(Func<IConsoleDisplayListener> createListener)
{
    private const string EnabledPreference = "DesignConsole";

    private IConsoleDisplayListener? listener;

    public bool DesignConsoleEnabled { get; private set; }

    public bool DesignConsoleDisplaying => DesignConsoleEnabled && listener is ConsoleDisplayListener { ActiveDisplayer: not null };

    public void SetDesignConsoleEnabled(bool enabled, bool evenIfNotTestDevice)
    {
        // Only enabling asks for a test device, and the caller can override that; disabling is not
        // refused. A call that changes nothing returns here, before it can create a listener or
        // touch the preference.
        if (enabled == DesignConsoleEnabled || (enabled && !evenIfNotTestDevice && !TestDevice.IsTestDevice()))
            return;

        DesignConsoleEnabled = enabled;
        listener ??= createListener();
        listener.SetActive(enabled);
        if (enabled)
            World.Current.Preferences.Set(EnabledPreference, BuildInfo.BuildNumber);
        else
            World.Current.Preferences.Delete(EnabledPreference);
    }

    /// <summary>Opens the console as the gesture would.</summary>
    public void DisplayConsole() => (listener as ConsoleDisplayListener)?.DisplayDesignConsole();

    /// <summary>Opens the console on Shift + click, or on a double tap with two fingers.</summary>
    public class ConsoleDisplayListener : Component, IConsoleDisplayListener
    {
        private const double DoubleTapSeconds = 0.5;

        /// <summary>The open window, or null.</summary>
        public DesignConsoleDisplayer? ActiveDisplayer
        {
            // A destroyed window leaves its reference in the field. Reading it as null lets
            // DisplayDesignConsole make a new window with its ??= assignment.
            get => field.IsAlive() ? field : null;
            private set;
        }

        /// <summary>Lets a subclass veto the gesture.</summary>
        protected virtual bool ShouldDisplayConsoleNow => true;

        [InjectedProperty]
        private IInstantiator DI { get; set; } = null!;

        /// <summary>
        /// The callback injects the listener, which fills DI; DisplayDesignConsole needs it to
        /// build the window.
        /// </summary>
        public static IConsoleDisplayListener CreateDefaultConsoleDisplayListener(Container container) =>
            World
                .Current.Scenes.Persistent.Create("Design Console")
                .AddComponent(new ConsoleDisplayListener(), listener => container.Inject(listener));

        public void SetActive(bool isActive) => SceneObject.IsActive = isActive;

        public void DisplayDesignConsole()
        {
            ActiveDisplayer ??= DI.AddComponent<DesignConsoleDisplayer>(SceneObject.Root);
            ActiveDisplayer.ShowDesignConsole();
        }

        protected override void Update()
        {
            // The veto is asked only after a gesture has been recognised.
            if ((IsTwoFingerDoubleTap() || IsShiftClick()) && ShouldDisplayConsoleNow)
                DisplayDesignConsole();
        }

        private bool IsTwoFingerDoubleTap() =>
            World.Devices.HasTouchScreen
            && World.Devices.TryGetTwoFingers(out var first, out var second)
            && IsSecondTap(first)
            && IsSecondTap(second);

        /// <summary>
        /// A second tap that began at 10.0 counts until just before 10.5, so two fingers resting on
        /// the screen for longer do not open the console.
        /// </summary>
        private bool IsSecondTap(TouchState touch) => touch.TapCount >= 2 && Clock.Time - touch.StartTime < DoubleTapSeconds;

        private bool IsShiftClick() =>
            World.Devices.Pointer is { Began: true } && (World.Devices.IsHeld(Key.LeftShift) || World.Devices.IsHeld(Key.RightShift));
    }
}
