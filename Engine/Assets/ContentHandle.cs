namespace Engine.Assets;

public enum ContentStatus
{
    /// <summary>The load is still running.</summary>
    None,
    Succeeded,
    Failed,
}

/// <param name="TotalBytes">What was missing when the download began.</param>
public readonly record struct DownloadStatus(long DownloadedBytes, long TotalBytes)
{
    public float Fraction => TotalBytes > 0 ? Math.Min(1f, (float)DownloadedBytes / TotalBytes) : 0f;
}

/// <summary>One reference to some content, from the request to the release. Content stays loaded while any handle to it is valid.</summary>
public abstract class ContentHandle
{
    /// <summary>A handle that holds nothing.</summary>
    public static ContentHandle Empty { get; } = new EmptyHandle();

    /// <summary>True until the handle is released.</summary>
    public bool IsValid { get; protected set; }

    public ContentStatus Status { get; protected set; }

    public bool IsDone => Status != ContentStatus.None;

    public Exception? Error { get; protected set; }

    public abstract DownloadStatus Download { get; }

    /// <summary>Ends when the handle is done; <see cref="Status"/> then tells how. It never fails itself.</summary>
    public abstract Task Completion { get; }

    /// <summary>Releases the content, once. An instantiated object is destroyed.</summary>
    public abstract void Release();

    private sealed class EmptyHandle : ContentHandle
    {
        public override DownloadStatus Download => default;

        public override Task Completion => Task.CompletedTask;

        public override void Release() { }
    }
}

/// <inheritdoc/>
public sealed class ContentHandle<T> : ContentHandle
{
    private readonly DownloadProgress progress;
    private readonly Action<T> giveBack;
    private Action<ContentHandle<T>>? completed;

    internal ContentHandle(Func<DownloadProgress, Task<T>> work, Action<T> giveBack)
    {
        IsValid = true;
        progress = new DownloadProgress();
        this.giveBack = giveBack;
        Completion = Follow(work);
    }

    /// <summary>Raised on the main thread. A handler that is added after completion is called on the next frame.</summary>
    public event Action<ContentHandle<T>>? Completed
    {
        add
        {
            if (IsDone)
                World.Current.MainThread.Post(_ => value?.Invoke(this), null);
            else
                completed += value;
        }
        remove => completed -= value;
    }

    public T? Result { get; private set; }

    public override DownloadStatus Download => progress.Status;

    public override Task Completion { get; }

    public override void Release()
    {
        if (!IsValid)
            return;

        IsValid = false;
        if (Status == ContentStatus.Succeeded)
            GiveBack();
    }

    private async Task Follow(Func<DownloadProgress, Task<T>> work)
    {
        try
        {
            Result = await work(progress);
            Status = ContentStatus.Succeeded;
            if (!IsValid)
                GiveBack();
        }
        catch (Exception failure)
        {
            Error = failure;
            Status = ContentStatus.Failed;
        }

        Interlocked.Exchange(ref completed, null).CallAll(this);
    }

    private void GiveBack()
    {
        var result = Result!;
        Result = default;
        giveBack(result);
    }
}
