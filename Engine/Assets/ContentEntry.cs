namespace Engine.Assets;

/// <summary>One addressed asset, loaded once and shared by reference counting.</summary>
internal sealed class ContentEntry(Type kind, Func<Task<object>> load, Action<object>? unload = null)
{
    private Task<object>? loading;
    private int users;

    public Type Kind => kind;

    /// <summary>The loaded asset; null while it has no references.</summary>
    public object? Loaded => loading is { IsCompletedSuccessfully: true } ? loading.Result : null;

    public bool IsLoading => loading is { IsCompleted: false };

    /// <summary>Adds a reference. A failed load adds none and can be retried.</summary>
    public async Task<object> AcquireAsync()
    {
        var own = loading ??= load();
        users++;
        try
        {
            return await own;
        }
        catch
        {
            users--;
            if (loading == own)
                loading = null;
            throw;
        }
    }

    public void Release()
    {
        if (--users > 0 || loading is null)
            return;

        if (Loaded is { } last)
            unload?.Invoke(last);
        loading = null;
    }
}
