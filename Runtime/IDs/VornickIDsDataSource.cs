using Engine.Json;
using Engine.Platform;
using Lattix.Startup;
using Lattix.Util.Collections;
using Lattix.Util.Device;

namespace Lattix.IDs;

/// <summary>Stores the IDs in a file that is valid on this device only.</summary>
public class VornickIDsDataSource(TestEnvironmentInstance environment, IThreadingUtil threadingUtil) : IVornickIDsDataSource
{
    private const string HasChangedPreference = "hasVornickDeviceIDChanged";
    private const string FileName = "VornickIds.json";
    private const string SystemDeviceIDKey = "systemDeviceID";
    private const string VersionKey = "version";
    private const long DataVersion = 1;

    private readonly OrderedDictionary<string, string> ids = [];
    private readonly Dictionary<VornickIDType, Action?> listeners = [];
    private bool isSaveScheduled;

    private static string SystemDeviceID => DeviceUID.GetStandardDeviceID() ?? "";

    private string FilePath
    {
        get
        {
            var name = environment.EnvironmentString is { Length: > 0 } own ? own : TestEnvironment.ProductionEnvironmentName;
            return Path.Combine(Directory.CreateDirectory(Path.Combine(ApplicationUtils.PersistentDataPath, name)).FullName, FileName);
        }
    }

    public string? this[VornickIDType type]
    {
        get => ids.GetValueOrDefault(type.ToString());
        set
        {
            if ((this[type] ?? "") == (value ?? ""))
                return;

            if (string.IsNullOrEmpty(value))
                ids.Remove(type.ToString());
            else
                ids[type.ToString()] = value;

            listeners.GetValueOrDefault(type)?.Invoke();
            ScheduleSave();
        }
    }

    public void Initialize()
    {
        LoadInfo();
        VornickIDs.RegisterIDsDataSource(this);
    }

    public bool HasID(VornickIDType type) => ids.ContainsKey(type.ToString());

    public void RegisterIDChangeListener(VornickIDType type, Action callback) =>
        listeners[type] = listeners.GetValueOrDefault(type) - callback + callback;

    public void UnregisterIDChangeListener(VornickIDType type, Action callback) =>
        listeners[type] = listeners.GetValueOrDefault(type) - callback;

    protected virtual void SaveInfo()
    {
        try
        {
            var info = new JsonMap { [VersionKey] = DataVersion, [SystemDeviceIDKey] = SystemDeviceID };
            foreach (var (id, value) in ids)
                info[id] = value;
            AtomicFile.WriteText(FilePath, JsonText.Write(info));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.E($"Error while saving IDs: {failure.Message}");
        }
    }

    protected virtual void LoadInfo()
    {
        if (!File.Exists(FilePath))
        {
            Log.D($"Persistent file not found at path {FilePath}");
            return;
        }

        try
        {
            Read(JsonText.TryParseMap(PatientFile.ReadText(FilePath)) ?? throw new InvalidDataException("The file holds no JSON object."));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.E("Unable to read info from file");
            Log.Ex(failure);
            AtomicFile.SetAside(FilePath);
        }
    }

    private void Read(JsonMap info)
    {
        var version = info.Get(VersionKey, -1L);
        if (version != DataVersion)
        {
            Log.E($"Invalid saved IDs file data version: {version}");
        }
        else if (info.GetStringValue(SystemDeviceIDKey, "") != SystemDeviceID)
        {
            Log.E("Cached device ID does not match local device ID");
            PatientFile.Delete(FilePath);
        }
        else
        {
            foreach (var (id, value) in info.Where(entry => entry.Key is not (VersionKey or SystemDeviceIDKey)))
                ids[id] = value?.ToString() ?? "";
        }
    }

    /// <summary>Several changes in a frame are written once.</summary>
    private void ScheduleSave()
    {
        if (isSaveScheduled)
            return;

        isSaveScheduled = true;
        threadingUtil.RunLater(() =>
        {
            isSaveScheduled = false;
            World.Current.Preferences.Set(HasChangedPreference, 1);
            SaveInfo();
        });
    }
}
