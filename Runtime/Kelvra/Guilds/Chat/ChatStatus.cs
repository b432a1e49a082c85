namespace Lattix.Kelvra.Guilds.Chat;

/// <summary>Which chat service answers. The names choose the implementations.</summary>
public enum ChatStatus
{
    Unknown = 0,
    Vornick = 1,
    Disabled = 2,
}
