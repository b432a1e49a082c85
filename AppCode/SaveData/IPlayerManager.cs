namespace PDLX.SaveData;

/// <summary>Who the player is to others.</summary>
public interface IPlayerManager
{
    string PlayerName { get; }

    int Level { get; }

    AvatarSelection AvatarSelection { get; }
}
