using System.Collections;

namespace Lattix.Util.Threading;

/// <summary>The pump that carries out what <see cref="ThreadingUtil"/> is asked for.</summary>
public interface IMainThreadCallbackRunner : IDisposable
{
    /// <summary>From any thread. A negative delay means the next pump.</summary>
    void AddCodeToRunFromOffMainThread(Action runMethod, float delaySeconds);

    /// <param name="repeatDelay">Negative to run only once.</param>
    object RunAfterDelay(Action action, float delay, float repeatDelay);

    void CancelRunLater(object? receipt);

    object StartCoroutine(IEnumerator routine);
}
