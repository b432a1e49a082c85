using System.Security.Cryptography;
using System.Text;
using Lattix.Util.Encodings;
using Lattix.Util.Http;
using Lattix.Util.Net.WebSocket;

namespace PDLX.Server.Sockets;

/// <summary>In production only the game itself may connect: it signs its handshake with a secret that ships in the settings.</summary>
internal static class HandshakeSignature
{
    /// <summary>The timestamp's age is not judged, because a device with a wrong clock learns the time from this connection.</summary>
    public static bool IsValid(ServiceEnvironment environment, IHeaderDictionary headers) =>
        !environment.IsProduction
        || environment.ReadSettings<LumiskSecretKeyHandler>(LumiskSecretKeyHandler.Section).GetLumiskSecretKey()
            is not { Length: > 0 } secret
        || CryptographicOperations.FixedTimeEquals(
            Encoding.UTF8.GetBytes(HashUtil.MakeHMAC(headers[VornickV1AuthMethod.TimestampHeader].ToString(), secret)),
            Encoding.UTF8.GetBytes(headers[VornickV1AuthMethod.HashHeader].ToString())
        );
}
