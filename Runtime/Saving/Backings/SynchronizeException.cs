namespace Lattix.Saving.Backings;

/// <summary>A synchronisation with the cloud did not reach its end.</summary>
public sealed class SynchronizeException(string message, Exception? cause = null) : Exception(message, cause);
