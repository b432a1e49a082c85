namespace Engine.Assets;

/// <summary>Names content by its address, so that settings can point at something which is not loaded yet.</summary>
public class AssetReference
{
    public AssetReference() { }

    /// <param name="address">A part of an atlas stands in brackets: "icons[coin]".</param>
    public AssetReference(string? address)
    {
        var parts = (address ?? "").Split('[', ']');
        (AssetId, SubObjectName) = parts is [var asset, var part, ""] ? (asset, part) : (address ?? "", "");
    }

    public string AssetId { get; set; } = "";

    /// <summary>The part of the asset that is meant, such as one sprite of an atlas; empty for the whole.</summary>
    public string SubObjectName { get; set; } = "";

    public string Address => SubObjectName.Length == 0 ? AssetId : $"{AssetId}[{SubObjectName}]";

    /// <summary>True when the address is not empty.</summary>
    public bool IsValid => !string.IsNullOrWhiteSpace(AssetId);

    public override string ToString() => Address;
}

/// <summary>A reference to content of one kind.</summary>
public sealed class AssetReference<T> : AssetReference
    where T : class
{
    public AssetReference() { }

    public AssetReference(string? address)
        : base(address) { }

    public static implicit operator AssetReference<T>(string? address) => new(address);
}
