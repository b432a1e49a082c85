namespace Lattix.Purchases;

/// <summary>What the store knows of the products that the game has asked for.</summary>
public sealed class IAPServiceProductListReceivedEventArgs : EventArgs
{
    public IAPServiceProductListReceivedEventArgs(IReadOnlyCollection<StoreProduct> products) => Products = products;

    public IAPServiceProductListReceivedEventArgs(string error) => Error = error;

    [MemberNotNullWhen(true, nameof(Products))]
    public bool Success => Products is not null;

    /// <summary>None on failure.</summary>
    public IReadOnlyCollection<StoreProduct>? Products { get; }

    /// <summary>Why the products could not be listed; null on success.</summary>
    public string? Error { get; }
}
