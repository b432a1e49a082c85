/*
 * Starts building an object from its template in the constructor, then hands over the outcome in
 * one of three ways. Track returns the raw handle, Report calls back, and WaitAsync gives a task
 * that throws on failure. The last two register the handle with the new object, or release it when
 * the parent was destroyed meanwhile.
 */
using System.Runtime.ExceptionServices;
using Engine.Assets;

namespace Lattix.Util.Content;

/// <summary>
/// One instantiation of a template. Crash reports name the last one, because a template that crashes the game leaves no other trace.
/// </summary>
internal sealed class ContentInstantiation
{
    private readonly string debugKey;
    private readonly SceneObject? parent;
    private readonly ContentHandle<SceneObject> handle;

    public ContentInstantiation(
        AssetReference<SceneObject>? reference,
        SceneObject? parent,
        (Vector3 Position, Quaternion Rotation)? place,
        Action<SceneObject>? prepare
    )
    {
        debugKey = reference?.Address ?? "(null assetReference)";
        this.parent = parent.OrNone();
        // Set before the call below, so that a crash inside it is already reported under this key.
        CrashReporter.SetCustomKey("last_instantiate", debugKey);
        handle = World.Current.Content.InstantiateAsync(reference?.Address ?? "", this.parent, place, prepare);
    }

    /// <summary>
    /// False when there is no parent, so an object built without one is kept.
    /// </summary>
    private bool IsParentGone => parent is { IsDestroyed: true };

    /// <summary>Leaves the object to whoever has the handle.</summary>
    public ContentHandle<SceneObject> Track()
    {
        WhenDone(MarkResult);
        return handle;
    }

    public void Report(Action<SceneObject?>? callback) =>
        WhenDone(() =>
        {
            if (IsParentGone)
            {
                handle.Release();
                callback?.Invoke(null);
                return;
            }

            MarkResult();
            if (handle.Result is { } instance)
            {
                // Comes before the callback, which can thus already give the object back through
                // ReleaseContentHandle.
                ContentGameObjectReleaserHelper.RegisterAsContent(instance, handle);
            }
            else
            {
                Log.E("Error instantiating Content object.");
                if (handle.Error is { } failure)
                    Log.Ex(failure);
            }

            callback?.Invoke(handle.Result);
        });

    public async Task<SceneObject?> WaitAsync(CancellationToken cancellation)
    {
        WhenDone(MarkResult);
        try
        {
            await handle.Completion.WaitAsync(cancellation);
            // Keeps the stack trace of the failure, and throws inside the try so that the handle
            // is released below.
            if (handle.Error is { } failure)
                ExceptionDispatchInfo.Throw(failure);
        }
        catch
        {
            // Cancellation ends up here too: it stops only the wait, and no caller would receive
            // the object.
            handle.Release();
            throw;
        }

        if (IsParentGone)
        {
            handle.Release();
            return null;
        }

        ContentGameObjectReleaserHelper.RegisterAsContent(handle.Result!, handle);
        return handle.Result;
    }

    /// <summary>
    /// Runs the action at once when the handle is already done, so a callback can come before
    /// Report returns.
    /// </summary>
    private void WhenDone(Action then)
    {
        if (handle.IsDone)
            then();
        else
            handle.Completed += _ => then();
    }

    private void MarkResult()
    {
        var status = handle.IsValid ? handle.Status.ToString() : "Invalid";
        CrashReporter.SetCustomKey("last_instantiate_status", $"{status} null={handle.Result is null}");
        if (handle.Result is null)
            CrashReporter.Log($"[inst] failed key={debugKey} status={status}");
    }
}
