namespace PDLX.Services;

/// <summary>A notice in the stack at the window's edge.</summary>
public interface IToast
{
    /// <summary>Raised once, when the toast begins to leave or is destroyed.</summary>
    event Action? Dismissed;

    /// <summary>Completes when the toast is dismissed or destroyed.</summary>
    Task WaitForDismissalAsync();

    /// <summary>0 is the place next to the window's edge.</summary>
    void SetStackIndex(int index);
}
