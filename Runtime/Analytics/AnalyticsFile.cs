using Engine.Json;
using Lattix.Consent;
using Lattix.Util.Device;

namespace Lattix.Analytics;

/// <summary>
/// A file of analytics records, one JSON object a line, that obeys the player's consent: records wait in memory until the
/// player has answered, and a refusal discards them together with the file.
/// </summary>
internal sealed class AnalyticsFile
{
    private const int MaxWaitingLines = 2000;

    /// <summary>A full file replaces the previous one, so at most twice this size is kept.</summary>
    private const long MaxFileBytes = 4 * 1024 * 1024;

    private readonly Lock gate = new();
    private readonly List<string> waitingLines = [];
    private readonly TimeProvider time = World.Time;
    private readonly LocalConsentPlatform consent;
    private readonly string path;

    public AnalyticsFile(string fileName, LocalConsentPlatform consent)
    {
        this.consent = consent;
        path = Path.Combine(ApplicationUtils.PersistentDataPath, fileName);
        consent.ChoiceChanged += ApplyChoice;
    }

    private string PreviousPath => $"{path}.previous";

    public void Append(JsonMap record)
    {
        record.Insert(0, "time", AnalyticsFormat.Date(time.GetUtcNow().UtcDateTime));
        lock (gate)
        {
            if (consent.Choice == ConsentChoice.Refused || waitingLines.Count >= MaxWaitingLines)
                return;

            waitingLines.Add(JsonText.Write(record));
            ApplyChoice();
        }
    }

    private void ApplyChoice()
    {
        lock (gate)
        {
            if (consent.Choice == ConsentChoice.Unanswered)
                return;

            try
            {
                if (consent.Choice == ConsentChoice.Granted)
                    WriteWaitingLines();
                else
                    DeleteFiles();
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                Log.W($"Could not update {path}: {failure.Message}");
            }

            waitingLines.Clear();
        }
    }

    private void WriteWaitingLines()
    {
        if (new FileInfo(path) is { Exists: true, Length: > MaxFileBytes })
            File.Move(path, PreviousPath, overwrite: true);
        File.AppendAllLines(path, waitingLines);
    }

    private void DeleteFiles()
    {
        File.Delete(path);
        File.Delete(PreviousPath);
    }
}
