/*
 * Holds the save text in one field for as long as the object lives, so nothing reaches the disk
 * and syncing is refused.
 */
namespace Lattix.Saving.Backings;

/// <summary>Keeps the record in memory only.</summary>
public sealed class EphemeralSaveBacking : SaveBacking
{
    private string? data;

    public override bool SupportsSyncing => false;

    public override bool HasUnsynchronizedData => false;

    public override string IdName => "";

    public override string? GetData() => data;

    public override void PutData(string text) => data = text;

    public override void WipeData() => data = null;

    public override bool CanSync([NotNullWhen(false)] out string? whyNot)
    {
        whyNot = "Ephemeral save backing does not even support persisting locally, much less syncing remotely.";
        return false;
    }

    /// <summary>
    /// Completes normally with a log message instead of failing, so a caller that skips CanSync
    /// gets no exception.
    /// </summary>
    public override Task<string> SynchronizeAsync() => Task.FromResult("Ephemeral backing does not sync.");
}
