using System.Text.Json;
using System.Text.Json.Nodes;
using Engine.Platform;

namespace Lattix.GameData;

/// <summary>
/// Holds the tweakable constants. They begin with their defaults at every start, unless a developer has chosen a slot that
/// keeps them. Read them through this manager each time, for the object may be replaced.
/// </summary>
public sealed class GameplayConfigurationConstantsManager
{
    /// <summary>The preference that holds the chosen slot; none means that nothing is kept.</summary>
    public const string PlayerPrefsSaveSlotKey = "GameplayConfigurationConstantsSaveSlot";

    private const int NoSlot = -1;
    private const string ClassKey = "class";
    private const string ValuesKey = "values";
    private const double SmallestTabletInches = 6.9;

    private static readonly JsonSerializerOptions Fields = new() { WriteIndented = true, IgnoreReadOnlyProperties = true };

    public GameplayConfigurationConstantsManager() => Initialize<DefaultGameplayConfigurationConstants>();

    public IConstants Constants { get; private set; }

    public static bool IsTablet
    {
        get
        {
            var screen = World.Current.Platform.Screen;
            return Math.Sqrt((screen.Width * screen.Width) + (screen.Height * screen.Height)) / screen.Dpi >= SmallestTabletInches;
        }
    }

    private static int ActiveSlot => World.Current.Preferences.GetInt(PlayerPrefsSaveSlotKey, NoSlot);

    /// <summary>Makes the constants an object of the given class: the one in the active slot if it fits, else a new one.</summary>
    [MemberNotNull(nameof(Constants))]
    public T Initialize<T>()
        where T : class, IConstants, new()
    {
        var constants = ActiveSlot > NoSlot && LoadFile(ActiveSlot) is T loaded ? loaded : new T();
        Constants = constants;
        return constants;
    }

    /// <summary>Takes over what a slot holds. Values of another class than the present one give new defaults of the present one.</summary>
    /// <returns>The constants, or null when the slot holds none that can be read.</returns>
    public IConstants? LoadFile(int slot)
    {
        if (!GetSaveFileExists(slot))
            return null;

        try
        {
            var file = JsonNode.Parse(File.ReadAllText(PathOf(slot)))!;
            var type = FindClass((string?)file[ClassKey]);
            var isOther = Constants is not null && Constants.GetType() != type;
            Constants = isOther
                ? CreateDefaults()
                : (IConstants?)file[ValuesKey].Deserialize(type, Fields) ?? throw new InvalidDataException($"Slot {slot} holds no values.");
            return Constants;
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
            return null;
        }
    }

    /// <param name="slot">-1 for the active one; then, when none is active, there is nothing to do.</param>
    public bool SaveFile(int slot)
    {
        if (slot == NoSlot)
            slot = ActiveSlot;
        if (slot == NoSlot)
            return true;

        try
        {
            var type = Constants.GetType();
            var file = new JsonObject { [ClassKey] = type.FullName, [ValuesKey] = JsonSerializer.SerializeToNode(Constants, type, Fields) };
            AtomicFile.WriteText(PathOf(slot), file.ToJsonString(Fields));
            return true;
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
            return false;
        }
    }

    public static bool DeleteFile(int slot)
    {
        try
        {
            File.Delete(PathOf(slot));
            return true;
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
            return false;
        }
    }

    public static bool GetSaveFileExists(int slot) => File.Exists(PathOf(slot));

    /// <summary>Local time; the zero date when there is no file.</summary>
    public static DateTime GetSaveFileModificationTime(int slot) => GetSaveFileExists(slot) ? File.GetLastWriteTime(PathOf(slot)) : default;

    public void ResetToDefaults() => Constants = CreateDefaults();

    private static string PathOf(int slot) =>
        Path.Combine(World.Current.Platform.PersistentDataPath, $"GameplayConfigurationConstants{slot}");

    /// <summary>A file can name only classes of constants.</summary>
    private static Type FindClass(string? name) =>
        AppDomain
            .CurrentDomain.GetAssemblies()
            .Select(assembly => assembly.GetType(name ?? ""))
            .FirstOrDefault(type => typeof(IConstants).IsAssignableFrom(type))
        ?? throw new InvalidDataException($"There are no constants of the class '{name}'.");

    private IConstants CreateDefaults() => (IConstants)Activator.CreateInstance(Constants.GetType())!;
}
