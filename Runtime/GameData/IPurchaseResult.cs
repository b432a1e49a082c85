/*
 * Expresses an outcome by its class: each sealed result invokes only its own callback and skips it
 * when null.
 */
namespace Lattix.GameData;

/// <summary>How a purchase has ended.</summary>
public interface IPurchaseResult
{
    /// <summary>Calls the callback that matches the outcome.</summary>
    void HandlePurchaseResult(Action? onSuccess = null, Action? onFailure = null, Action? onCancel = null);
}

public sealed class PurchaseResultSuccess : IPurchaseResult
{
    /// <summary>
    /// The default nulls belong to the interface, so calls through the class itself must pass all
    /// three arguments.
    /// </summary>
    public void HandlePurchaseResult(Action? onSuccess, Action? onFailure, Action? onCancel) => onSuccess?.Invoke();
}

public sealed class PurchaseResultFailure : IPurchaseResult
{
    public void HandlePurchaseResult(Action? onSuccess, Action? onFailure, Action? onCancel) => onFailure?.Invoke();
}

public sealed class PurchaseResultCancel : IPurchaseResult
{
    public void HandlePurchaseResult(Action? onSuccess, Action? onFailure, Action? onCancel) => onCancel?.Invoke();
}
