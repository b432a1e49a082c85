namespace Lattix.Kelvra.Guilds.Chat;

/// <summary>A message could not be sent.</summary>
public sealed class ChatException(string error, int code = 0) : ReasonCodeException(error, code, cause: null)
{
    public const int MaintenanceMode = 40;

    protected override int MaintenanceCode => MaintenanceMode;
}
