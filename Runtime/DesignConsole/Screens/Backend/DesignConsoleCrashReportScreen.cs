/*
 * Offers a button for each way of raising an error: logged without being thrown, thrown and
 * caught, thrown out of the button's action, or raised in native code. The handlers keep nothing
 * between clicks except the delays and the crash type chosen here. An engine crash goes through
 * the injected ForcedCrash, which holds the pending one, so the same button can cancel it later.
 */
using Engine.Injection;
using Lattix.Util.Device;

namespace Lattix.DesignConsole.Screens.Backend;

/// <summary>Produces each kind of event that the crash reporter records. The last two end the process.</summary>
public sealed class DesignConsoleCrashReportScreen() : DesignConsoleScreen("CrashReport")
{
    /// <summary>
    /// Read when the button is pressed, so an edit counts from the next press.
    /// </summary>
    private int nativeExceptionDelay;
    private float engineCrashDelay;
    private ForcedCrashCategory engineCrashType;

    [InjectedProperty]
    private ForcedCrash EngineCrash { get; set; } = null!;

    public override void OnPush()
    {
        AddButton("Log to CrashReport", LogToCrashReport);
        AddSpace();
        AddButton("Log Exception", LogException);
        AddButton("Log Assertion", LogAssertion);
        AddButton("Throw uncaught exception", ThrowUncaughtException);
        AddButton("Throw nonfatal crash", TriggerNonfatalCrash);
        AddButton("Trigger assertion failure", TriggerAssertionFailure);
        AddButton("Trigger severe assertion failure", LogSevereFailure);
        AddButton("Trigger native exception", TriggerNativeException);
        AddIntTextField("Native Exception Delay (seconds)", () => nativeExceptionDelay, seconds => nativeExceptionDelay = seconds);
        // The label is a delegate because each press changes IsPending, and the button must then
        // offer the opposite action.
        AddButton(() => EngineCrash.IsPending ? "Cancel Engine Crash Crash" : "Trigger Engine Crash", _ => TriggerEngineCrash());
        // The lower bound of 0 rules out negative delays.
        AddFloatTextField(
            "Engine Crash Delay (seconds)",
            0f,
            float.MaxValue,
            () => engineCrashDelay,
            seconds => engineCrashDelay = seconds
        );
        AddEnumSelectionGrid("Engine Crash Type", engineCrashType, type => engineCrashType = type, 2);
    }

    private static void LogToCrashReport() => Log.D("Log to CrashReport: Design console test log", logToCrashReport: true);

    /// <summary>
    /// The exception is constructed but not thrown, so it carries no stack trace, unlike the one in
    /// TriggerNonfatalCrash.
    /// </summary>
    private static void LogException() =>
        EngineLog.Exception(new ExceptionSubclass("Log Exception: This exception was never actually thrown."));

    private static void LogAssertion() => EngineLog.Assert(false, "Log Assertion: Design console test assertion");

    /// <summary>
    /// Nothing on this screen catches it, so it leaves the button's action and travels up to the
    /// caller.
    /// </summary>
    private static void ThrowUncaughtException() => throw new ExceptionSubclass("Throw uncaught exception: Throwing a fake exception");

    private static void TriggerAssertionFailure() => throw new AssertionException("Design console test assertion failure");

    private static void LogSevereFailure() => CrashReporter.LogSevereFailure("Test severe failure");

    private static void TriggerNonfatalCrash()
    {
        try
        {
            // Only an exception that was thrown has a stack trace.
            throw new ExceptionSubclass("Throw nonfatal crash: Logging a fake exception");
        }
        catch (ExceptionSubclass failure)
        {
            // The exception ends here, so the caller of the button's action notices nothing and
            // only the log receives it.
            Log.Ex(failure, logToCrashReport: true);
        }
    }

    private void TriggerNativeException() => NativePlugin.Current.TestNativeException(nativeExceptionDelay);

    /// <summary>
    /// Type and delay are handed over at this moment. A crash scheduled with 10 seconds still comes
    /// after 10 seconds if the field is then changed to 60.
    /// </summary>
    private void TriggerEngineCrash()
    {
        if (EngineCrash.IsPending)
            EngineCrash.Cancel();
        else
            EngineCrash.Schedule(engineCrashType, engineCrashDelay);
    }

    private sealed class ExceptionSubclass(string message) : Exception(message);
}
