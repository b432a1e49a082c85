namespace PDLX.Server.Routing;

/// <summary>
/// Work for which nobody else should wait, such as hashing a password. The transaction that asks for it is rolled back and, once the
/// work is done, begins anew with the result.
/// </summary>
internal sealed class SlowWork
{
    private readonly Dictionary<object, object> results = [];
    private Action pending = static () => { };

    /// <param name="inputs">What the result depends on.</param>
    public T GetResult<T>(object inputs, Func<T> work)
        where T : notnull
    {
        if (results.TryGetValue(inputs, out var result))
            return (T)result;

        pending = () => results[inputs] = work();
        throw new PendingException();
    }

    public void DoPending() => pending();

    /// <summary>Rolls a transaction back until its slow work is done.</summary>
    public sealed class PendingException : Exception;
}
