using System.Security.Cryptography;
using System.Text;

namespace Lattix.Util.Encodings;

/// <summary>Digests of texts as the services expect them.</summary>
[SuppressMessage("Security", "CA5351", Justification = "MD5 serves as a checksum and for file names, not for secrecy.")]
public static class HashUtil
{
    /// <summary>32 digits from 0 to 9 and A to F.</summary>
    public static string CalculateMd5Hash(string text) => Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>Signs a message with HMAC-SHA256; the signature is Base64 text.</summary>
    public static string MakeHMAC(string message, string key) =>
        Convert.ToBase64String(HMACSHA256.HashData(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(message)));
}
