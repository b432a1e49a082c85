namespace Lattix.Util.Content;

/// <summary>Delivers the result of one load, or releases it when the load was cancelled.</summary>
/// <typeparam name="T">What the load gives.</typeparam>
public abstract class AsyncLoadMarker<T> : BaseLoadMarker, IDisposable
{
    [NotSerialized]
    public Action<T>? CompleteAction { get; set; }

    [NotSerialized]
    public Action? CanceledAction { get; set; }

    public void OnAsyncOperationComplete(T result)
    {
        if (this.IsAlive() && CompleteAction is { } complete)
        {
            Forget();
            complete(result);
            DestroyOnMainThread();
        }
        else
        {
            Release(result);
            InvokeCancel();
        }
    }

    public override void Cancel()
    {
        InvokeCancel();
        DestroyOnMainThread();
    }

    /// <summary>Called when the object is destroyed before the load has ended.</summary>
    public void Dispose() => InvokeCancel();

    /// <summary>Frees a result that will not be delivered.</summary>
    protected abstract void Release(T asyncResult);

    private void InvokeCancel()
    {
        var canceled = CanceledAction;
        Forget();
        canceled?.Invoke();
    }

    private void Forget() => (CompleteAction, CanceledAction) = (null, null);

    private void DestroyOnMainThread() => ThreadingUtil.Instance.RunOnEngineMainThread(Destroy, immediate: true);
}
