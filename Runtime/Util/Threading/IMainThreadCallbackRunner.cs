using System.Collections;

namespace Lattix.Util.Threading;

/// <summary>Runs the work that <see cref="ThreadingUtil"/> schedules.</summary>
public interface IMainThreadCallbackRunner : IDisposable
{
    /// <summary>Thread-safe. A negative delay means the next update.</summary>
    void AddCodeToRunFromOffMainThread(Action runMethod, float delaySeconds);

    /// <param name="repeatDelay">Negative to run only once.</param>
    object RunAfterDelay(Action action, float delay, float repeatDelay);

    void CancelRunLater(object? receipt);

    object StartCoroutine(IEnumerator routine);
}
