using System.Security.Cryptography;
using System.Text;
using Lattix.Util.Encodings;

namespace Lattix.Util.Net.WebSocket;

/// <summary>The secret with which the game signs its handshakes in production. It ships enciphered, in the settings.</summary>
/// <param name="LumiskKey">The enciphered secret in Base64; null when the build has none.</param>
public sealed record LumiskSecretKeyHandler(string? LumiskKey, string? PassPhrase)
{
    public const string Section = "webSocket";

    /// <returns>Null when there is none, or it cannot be deciphered.</returns>
    public string? GetLumiskSecretKey()
    {
        if (string.IsNullOrEmpty(LumiskKey))
            return null;

        try
        {
            return EncryptionUtil.DecryptData(Convert.FromBase64String(LumiskKey), PassPhrase, PaddingMode.PKCS7) is { } secret
                ? Encoding.UTF8.GetString(secret)
                : null;
        }
        catch (Exception failure) when (failure is FormatException or CryptographicException)
        {
            Log.Ex(failure);
            return null;
        }
    }
}
