using Engine.Assets;
using Engine.Injection;
using Engine.Json;

namespace Lattix.GameData;

/// <summary>Settings that remote configuration can change while the game runs.</summary>
public abstract class Configuration : DataAsset, IConfigOverrideHandler
{
    public virtual bool ReportCachedConfig => false;

    /// <summary>Called once at the end of the start.</summary>
    public virtual void Initialize(ConfigManager configManager) { }

    /// <summary>Makes the settings known to all services.</summary>
    public virtual void Install(Container container) => container.AddInstance(GetType(), this);

    public abstract void HandleConfigOverrideCompleted(JsonMap otherConfig);

    /// <summary>Changes the fields that the values name, in the object itself and in all that it refers to. It uses up the values.</summary>
    public static void ApplyDictionary(object? obj, JsonMap? dict) => ConfigOverrides.Apply(obj, dict);

    /// <summary>Makes the nested settings that the values name and the object does not have yet.</summary>
    public static void CreateNewAssetsForDictionary(DataAsset root, JsonMap dict) => ConfigOverrides.CreateNewAssets(root, dict);
}
