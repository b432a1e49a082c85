/*
 * Hands out random identifiers that stay fixed after first use: a pair per vendor ID when a socket
 * connects, and one key per player when a socket authenticates or the game asks over HTTP. Each
 * time a fresh candidate is inserted, the insert is ignored if a row exists, and the stored row is
 * read back as the answer. Requests for deletion are only recorded here; the eraser clears both
 * player tables once the account goes.
 */
using Lattix.IDs;
using Lattix.Util.Net.Services.Authentication;
using Lattix.Util.Net.WebSocket;
using PDLX.Server.Identity;

namespace PDLX.Server.Players;

/// <summary>Gives each installation its device ID and global ID, and each player their user key.</summary>
public sealed class PlayerIDService : ILocalService
{
    private const int MaxTextLength = 256;

    public string ID => DrevonAuthAPIService.ServiceID;

    public void Configure(ServiceBuilder service)
    {
        service.Migrate(
            """
            CREATE TABLE devices (vendor_id TEXT PRIMARY KEY, device_id TEXT NOT NULL, global_id TEXT NOT NULL);
            CREATE TABLE user_keys (player TEXT PRIMARY KEY, user_key TEXT NOT NULL);
            CREATE TABLE deletion_requests (player TEXT PRIMARY KEY, email TEXT, name TEXT, requested_at INTEGER NOT NULL);
            """
        );
        service.Module(VornickIDsWebSocketMessenger.ModuleID).OnConnect(GetDeviceIDs);
        service.Module(BackendAuthWebSocketMessenger.ModuleID).OnAuthenticate(static request => GetUserKey(request, request.Player));
        service.Get(DrevonAuthAPIService.UserKeyEndpoint).Handle(static request => GetUserKey(request, request.Player));
        service.Delete(DrevonAuthAPIService.UserEndpoint).Handle(RequestDeletion);
        // Rows in devices name an installation and no player, so they outlive the account.
        service.OnPlayerDeleted(
            static (context, player) =>
                context.Db.Execute($"DELETE FROM user_keys WHERE player = {player}; DELETE FROM deletion_requests WHERE player = {player}")
        );
    }

    private static Dictionary<string, string>? GetDeviceIDs(SocketRequest request)
    {
        // A missing header, or one of more than 256 characters, gets no IDs and stores no row.
        if (request.Header(LumiskHandshake.VendorIDHeader) is not { Length: <= MaxTextLength } vendorID)
            return null;

        // The fresh IDs count only for an unknown vendor ID. On a later connection they are
        // dropped, so the stored pair must be read back; returning the fresh one would change the
        // device's identity.
        request.Db.Execute($"INSERT OR IGNORE INTO devices VALUES ({vendorID}, {Secrets.CreateNumericID()}, {Secrets.CreateID()})");
        var (deviceID, globalID) = request.Db.Find<(string, string)>(
            $"SELECT device_id, global_id FROM devices WHERE vendor_id = {vendorID}"
        );
        return new Dictionary<string, string>
        {
            [VornickIDsWebSocketMessenger.VornickDeviceIDKey] = deviceID,
            [VornickIDsWebSocketMessenger.VornickGlobalIDKey] = globalID,
        };
    }

    private static object GetUserKey(ServiceContext context, string player)
    {
        context.Db.Execute($"INSERT OR IGNORE INTO user_keys VALUES ({player}, {Secrets.CreateID()})");
        return new { UserKey = context.Db.Find<string>($"SELECT user_key FROM user_keys WHERE player = {player}") };
    }

    /// <summary>
    /// Only notes the request. The data goes when the account itself is deleted, because the player can still back out when they are
    /// asked for their password.
    /// </summary>
    private static object RequestDeletion(ServiceRequest request)
    {
        var email = request.OptionalQuery(DrevonAuthAPIService.EmailParameter);
        var name = request.OptionalQuery(DrevonAuthAPIService.NameParameter);
        // A repeated request replaces the whole row, so an email or name left out the second time
        // becomes null.
        request.Db.Execute($"REPLACE INTO deletion_requests VALUES ({request.Player}, {email}, {name}, {request.Now})");
        return new { Success = true };
    }
}
