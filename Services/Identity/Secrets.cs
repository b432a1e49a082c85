using System.Security.Cryptography;
using System.Text;

namespace PDLX.Server.Identity;

/// <summary>Random values that prove something to whoever holds them. The database keeps only their digests.</summary>
internal static class Secrets
{
    private const int SecretLength = 64;
    private const int IDLength = 28;

    public static string Create() => RandomNumberGenerator.GetHexString(SecretLength, lowercase: true);

    /// <summary>An id that cannot be guessed.</summary>
    public static string CreateID() => RandomNumberGenerator.GetHexString(IDLength, lowercase: true);

    /// <summary>An id that cannot be guessed and is also an unsigned 64-bit number, as lists of devices hold them.</summary>
    public static string CreateNumericID() => $"{BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(sizeof(ulong))) >> 1}";

    public static string Digest(string secret) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));
}
