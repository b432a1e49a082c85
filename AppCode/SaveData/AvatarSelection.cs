namespace PDLX.SaveData;

/// <summary>The pictures that a player has chosen for himself, by the IDs of their items.</summary>
public sealed class AvatarSelection
{
    public string? AvatarId { get; set; }

    public string? BannerId { get; set; }
}
