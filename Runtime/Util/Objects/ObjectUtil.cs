using System.Runtime.InteropServices;

namespace Lattix.Util.Objects;

/// <summary>Null-safe comparison, and raw byte conversion of strings.</summary>
public static class ObjectUtil
{
    public static bool IsEqual(object? first, object? second) => Equals(first, second);

    public static bool ByteArraysAreEqual(byte[]? first, byte[]? second) =>
        first is null || second is null ? first == second : first.AsSpan().SequenceEqual(second);

    /// <summary>The UTF-16 code units in little-endian order, including invalid ones.</summary>
    public static byte[] GetBytes(string str) => MemoryMarshal.AsBytes(str.AsSpan()).ToArray();

    public static string GetString(byte[] bytes) =>
        bytes.Length % sizeof(char) == 0
            ? new string(MemoryMarshal.Cast<byte, char>(bytes))
            : throw new ArgumentException($"{bytes.Length} bytes are no whole number of characters.", nameof(bytes));

    /// <summary>Does nothing: the runtime prepares methods by itself.</summary>
    public static void PreWarmMethods(Type type) { }
}
