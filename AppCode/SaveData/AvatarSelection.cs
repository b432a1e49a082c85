using Lattix.Saving.Serialization;

namespace PDLX.SaveData;

/// <summary>The avatar and banner a player has chosen, as item IDs.</summary>
public sealed class AvatarSelection : ReflectionSerializable
{
    /// <summary>Part of the save format; always empty.</summary>
    [TrivialValue("")]
    public string DefaultAvatarId { get; set; } = "";

    /// <inheritdoc cref="DefaultAvatarId"/>
    [TrivialValue("")]
    public string DefaultBannerId { get; set; } = "";

    [TrivialValue("")]
    public string? AvatarId { get; set; } = "";

    [TrivialValue("")]
    public string? BannerId { get; set; } = "";
}
