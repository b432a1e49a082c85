namespace PDLX.Menu;

/// <summary>Something on the screen that answers the player's wish to go back, or keeps it from what lies beneath.</summary>
public interface IFocusable
{
    BackPressedResult BackPressed();

    /// <summary>The higher is asked first. See <see cref="FocusPriorities"/>.</summary>
    int FocusPriority { get; }

    enum BackPressedResult
    {
        /// <summary>Done, with the sound of a cancel button.</summary>
        Handled = 0,

        /// <summary>Done in silence.</summary>
        Canceled = 1,

        /// <summary>Nothing was done; the focusable beneath is asked next.</summary>
        Skipped = 2,
    }
}

/// <summary>Also hears when it comes to the front and when it no longer stands there.</summary>
public interface IFocusCallbacks : IFocusable
{
    void OnFocusGained();

    void OnFocusLost();
}
