namespace Engine.Assets;

/// <summary>Some content under an address, loaded once for all who use it at the same time.</summary>
internal sealed class ContentEntry(Type kind, Func<Task<object>> load, Action<object>? unload = null)
{
    private Task<object>? loading;
    private int users;

    public Type Kind => kind;

    /// <summary>Null while nobody uses it.</summary>
    public object? Loaded => loading is { IsCompletedSuccessfully: true } ? loading.Result : null;

    /// <summary>Counts one more user; a failed load counts none and may be tried again.</summary>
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
