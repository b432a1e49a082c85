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

    /// <summary>By which others find it; what players read is a setting of its own.</summary>
    [NotSerialized]
    public string AssetName { get; set; } = "";

    string INamedObject.Name => AssetName;

    public bool IsDestroyed { get; private set; }

    /// <summary>A new one that is ready for use.</summary>
    public static T Create<T>(string name = "")
        where T : DataAsset, new()
    {
        var asset = new T { AssetName = name };
        asset.FinishLoading();
        return asset;
    }

    /// <summary>For whoever has filled in the settings from somewhere.</summary>
    public void FinishLoading() => OnLoaded();

    public void Destroy()
    {
        IsDestroyed = true;
        if (World.IsRunning)
            World.Current.Assets.Remove(this);
    }

    public override string ToString() => AssetName;

    /// <summary>The settings are in place.</summary>
    protected virtual void OnLoaded() { }
}
