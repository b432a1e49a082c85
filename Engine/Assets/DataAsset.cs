namespace Engine.Assets;

/// <summary>
/// A named object that holds settings: an item of the catalogue, a configuration. Others share it and refer to it by name.
/// </summary>
public abstract class DataAsset : IDestructible, INamedObject
{
    protected DataAsset()
    {
        if (World.IsRunning)
            World.Current.Assets.Add(this);
    }

    /// <summary>The name by which other assets refer to this one. It is never shown to players.</summary>
    [NotSerialized]
    public string AssetName { get; set; } = "";

    string INamedObject.Name => AssetName;

    public bool IsDestroyed { get; private set; }

    /// <summary>Creates an asset and finishes loading it.</summary>
    public static T Create<T>(string name = "")
        where T : DataAsset, new()
    {
        var asset = new T { AssetName = name };
        asset.FinishLoading();
        return asset;
    }

    /// <summary>Call this after filling in the settings from a file or an override.</summary>
    public void FinishLoading() => OnLoaded();

    public void Destroy() => IsDestroyed = true;

    public override string ToString() => AssetName;

    /// <summary>Called once the settings have been filled in.</summary>
    protected virtual void OnLoaded() { }
}
