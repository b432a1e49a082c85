namespace Lattix.MessageQueue;

/// <summary>How a message ended.</summary>
public enum DialogResult
{
    /// <summary>The first button, which agrees.</summary>
    Yes = 0,
    No = 1,
    Cancel = 2,

    /// <summary>The player left the dialog with Back.</summary>
    Escape = 3,

    /// <summary>Closed by the game itself.</summary>
    Dismissed = 4,

    /// <summary>Its object or its queue went away.</summary>
    Destroyed = 5,
}
