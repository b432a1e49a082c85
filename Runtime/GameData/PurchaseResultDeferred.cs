using Lattix.Purchases;

namespace Lattix.GameData;

public enum DeferredPurchaseResultState
{
    Success = 0,
    Failure = 1,
    Cancel = 2,
}

/// <summary>The result of a purchase that may still go on.</summary>
public interface IDeferredPurchaseResult : IPurchaseResult
{
    /// <param name="completion">What the platform's store has said last, if anything.</param>
    void Finish(DeferredPurchaseResultState state, IAPCompletionEventArgs? completion);
}

/// <summary>Calls the callback once the purchase has ended and a callback has been supplied, in either order.</summary>
public class PurchaseResultDeferred : IDeferredPurchaseResult
{
    private DeferredPurchaseResultState? state;
    private bool isAskedFor;

    protected Action? OnSuccess { get; private set; }

    protected Action? OnFailure { get; private set; }

    protected Action? OnCancel { get; private set; }

    protected IAPCompletionEventArgs? Completion { get; private set; }

    public void Finish(DeferredPurchaseResultState state, IAPCompletionEventArgs? completion)
    {
        Completion = completion;
        if (isAskedFor)
            HandleResult(state);
        else
            this.state = state;
    }

    public virtual void HandlePurchaseResult(Action? onSuccess, Action? onFailure, Action? onCancel)
    {
        OnSuccess = onSuccess;
        OnFailure = onFailure;
        OnCancel = onCancel;
        if (state is { } finished)
            HandleResult(finished);
        else
            isAskedFor = true;
    }

    protected virtual void HandleResult(DeferredPurchaseResultState state)
    {
        var reaction = state switch
        {
            DeferredPurchaseResultState.Success => OnSuccess,
            DeferredPurchaseResultState.Cancel => OnCancel ?? OnFailure,
            _ => OnFailure,
        };
        reaction?.Invoke();
    }
}
