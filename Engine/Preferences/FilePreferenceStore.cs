/*
 * Loads a JSON map into the inherited dictionary once, at construction, and serves reads from
 * memory. Changes only set a flag; Save writes the whole map if that flag is set. I/O and access
 * errors are logged, and the game goes on with the values in memory.
 */
using Engine.Json;
using Engine.Platform;

namespace Engine.Preferences;

/// <summary>Keeps the settings in a file, which is written when somebody asks for it, when the game pauses and when it ends.</summary>
public sealed class FilePreferenceStore : PreferenceStore
{
    private readonly string path;
    private bool hasChanged;

    public FilePreferenceStore(string path)
    {
        this.path = path;
        try
        {
            if (Path.Exists(path))
                Load();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"The settings in {path} cannot be read, so the game starts with new ones: {failure.Message}");
        }
    }

    public override void Delete(string key)
    {
        // Has must run before the removal; deleting a missing key leads to no write.
        hasChanged |= Has(key);
        base.Delete(key);
    }

    public override void DeleteAll()
    {
        hasChanged = true;
        base.DeleteAll();
    }

    public override void Save()
    {
        if (!hasChanged)
            return;

        try
        {
            AtomicFile.WriteText(path, JsonText.Write(Values, "  "));
            // Skipped when the write throws, so the next Save tries again.
            hasChanged = false;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"The settings could not be written to {path}: {failure.Message}");
        }
    }

    protected override void SetString(string key, string value)
    {
        // The null default tells a missing key from a stored empty text, so a new key set to ""
        // still counts as a change.
        hasChanged |= GetString(key, null) != value;
        base.SetString(key, value);
    }

    private void Load()
    {
        if (JsonText.TryParseMap(PatientFile.ReadText(path)) is not { } stored)
        {
            EngineLog.Error(
                $"The settings in {path} are damaged. The game starts with new ones; the old file is now {AtomicFile.SetAside(path)}."
            );
            return;
        }

        // Bypasses SetString, which would mark the loaded settings as changed.
        foreach (var (key, value) in stored)
            Values[key] = value?.ToString() ?? "";
    }
}
