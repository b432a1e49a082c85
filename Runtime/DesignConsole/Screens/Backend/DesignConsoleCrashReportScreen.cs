using Engine.Injection;
using Lattix.Util.Device;

namespace Lattix.DesignConsole.Screens.Backend;

/// <summary>Produces each kind of event that the crash reporter records. The last two end the process.</summary>
public sealed class DesignConsoleCrashReportScreen() : DesignConsoleScreen("CrashReport")
{
    private int nativeExceptionDelay;
    private float engineCrashDelay;
    private ForcedCrashCategory engineCrashType;

    [InjectedProperty]
    private ForcedCrash EngineCrash { get; set; } = null!;

    public override void OnPush()
    {
        AddButton("Log to CrashReport", static () => Log.D("Log to CrashReport: Design console test log", logToCrashReport: true));
        AddSpace();
        AddButton(
            "Log Exception",
            static () => EngineLog.Exception(new ExceptionSubclass("Log Exception: This exception was never actually thrown."))
        );
        AddButton("Log Assertion", static () => EngineLog.Assert(false, "Log Assertion: Design console test assertion"));
        AddButton(
            "Throw uncaught exception",
            static () => throw new ExceptionSubclass("Throw uncaught exception: Throwing a fake exception")
        );
        AddButton("Throw nonfatal crash", TriggerNonfatalCrash);
        AddButton("Trigger assertion failure", static () => throw new AssertionException("Design console test assertion failure"));
        AddButton("Trigger severe assertion failure", static () => CrashReporter.LogSevereFailure("Test severe failure"));
        AddButton("Trigger native exception", () => NativePlugin.Current.TestNativeException(nativeExceptionDelay));
        AddIntTextField("Native Exception Delay (seconds)", () => nativeExceptionDelay, seconds => nativeExceptionDelay = seconds);
        AddButton(() => EngineCrash.IsPending ? "Cancel Engine Crash Crash" : "Trigger Engine Crash", _ => TriggerEngineCrash());
        AddFloatTextField(
            "Engine Crash Delay (seconds)",
            0f,
            float.MaxValue,
            () => engineCrashDelay,
            seconds => engineCrashDelay = seconds
        );
        AddEnumSelectionGrid("Engine Crash Type", engineCrashType, type => engineCrashType = type, 2);
    }

    private static void TriggerNonfatalCrash()
    {
        try
        {
            // Only an exception that was thrown has a stack trace.
            throw new ExceptionSubclass("Throw nonfatal crash: Logging a fake exception");
        }
        catch (ExceptionSubclass failure)
        {
            Log.Ex(failure, logToCrashReport: true);
        }
    }

    private void TriggerEngineCrash()
    {
        if (EngineCrash.IsPending)
            EngineCrash.Cancel();
        else
            EngineCrash.Schedule(engineCrashType, engineCrashDelay);
    }

    private sealed class ExceptionSubclass(string message) : Exception(message);
}
