using System.Security.Cryptography;
using System.Text;

namespace Lattix.Util.Encodings;

/// <summary>
/// Encrypts bytes with a key derived from a text. This is obfuscation only: equal blocks stay recognisable, and tampering is not detected.
/// </summary>
[SuppressMessage("Security", "CA5351", Justification = "Data that is already encrypted was made with this key derivation.")]
public static class EncryptionUtil
{
    public static byte[]? EncryptData(byte[]? data, string? encryptionKey, PaddingMode paddingMode) =>
        TransformData(data, encryptionKey, paddingMode, encrypt: true);

    public static byte[]? DecryptData(byte[]? data, string? encryptionKey, PaddingMode paddingMode) =>
        TransformData(data, encryptionKey, paddingMode, encrypt: false);

    /// <summary>Null without data or without a key.</summary>
    public static byte[]? TransformData(byte[]? data, string? encryptionKey, PaddingMode paddingMode, bool encrypt)
    {
        if (data is null || encryptionKey is null)
            return null;

        using var aes = Aes.Create();
        aes.Key = MD5.HashData(Encoding.UTF8.GetBytes(encryptionKey));
        return encrypt ? aes.EncryptEcb(data, paddingMode) : aes.DecryptEcb(data, paddingMode);
    }
}
