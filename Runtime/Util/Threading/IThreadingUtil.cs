using System.Collections;

namespace Lattix.Util.Threading;

/// <summary>
/// Runs work on the main thread, later, again and again, or in the background. Times are seconds of real time, so they
/// pass while the game stands still.
/// </summary>
public interface IThreadingUtil
{
    /// <summary>From any thread. Runs in the next frame, unless the caller is on the main thread and wants it at once.</summary>
    void RunOnEngineMainThread(Action runMethod, float delaySeconds = 0f, bool immediate = false);

    /// <summary>From any thread. At once when called on the main thread; else in the next frame, and the caller may wait for it.</summary>
    void RunOnEngineMainThread(Action? runMethod, bool waitForCompletion);

    /// <summary>Thread-safe.</summary>
    void RunOnEngineMainThread(IEnumerator routine, float delaySeconds = 0f);

    /// <summary>Awaits the operations one after another.</summary>
    void RunAsyncOperation(Task[] operations);

    /// <summary>A delay of 0 means the next frame.</summary>
    /// <returns>What <see cref="CancelRunLater"/> wants.</returns>
    object RunLater(Action runMethod, float delaySeconds = 0f);

    object RunLaterRepeating(Action runMethod, float delaySeconds, float repeatDelaySeconds);

    /// <summary>Without a delay the first step runs before this returns.</summary>
    object RunLater(IEnumerator routine, float delaySeconds = 0f);

    /// <summary>Thread-safe. A receipt that is null, unknown or already used is ignored.</summary>
    void CancelRunLater(object? receipt);

    void RunOnBackgroundThread(Action runMethod, float delaySeconds = 0f);

    /// <summary>Runs on the thread that the system's own dialogs and views belong to.</summary>
    void RunOnUiThread(Action runnable);
}
