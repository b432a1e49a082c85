/*
 * Turns each text into UTF-8, compresses it, encrypts it with the pass phrase from the settings,
 * and hands the bytes to the base class, which does the file work. Reading runs the same steps
 * backwards. Only the text methods are overridden, so ReadBytes and WriteBytes still move the
 * stored bytes unchanged.
 */
using System.Security.Cryptography;
using System.Text;
using Lattix.Saving;
using Lattix.Saving.Backings;
using Lattix.Util.Encodings;
using Lattix.Util.Text;

namespace Lattix.Util.Net.Services.CloudSave;

/// <summary>Stores each text compressed and encrypted, as obfuscation only.</summary>
public sealed class EncodedFileSystemSyncServiceLocalStorage(SaveFolder folder, SaveFormatSettings settings)
    : FileSystemSyncServiceLocalStorage(folder)
{
    private const int LoggedBytes = 100;

    protected override string Extension => ".dat";

    public override void Write(string name, string text)
    {
        var plain = Encoding.UTF8.GetBytes(text);
        // Compression comes first, because encrypted bytes hardly shrink.
        var enciphered = EncryptionUtil.EncryptData(GZipUtil.Compress(plain), settings.PassPhrase, PaddingMode.PKCS7)!;
        DebugLog(name, $"Writing {enciphered.Length} compressed bytes from {plain.Length} original bytes.");
        try
        {
            // A trial run whose result is dropped: if it throws, the earlier file is still in
            // place, since nothing has been written yet.
            EncryptionUtil.DecryptData(enciphered, settings.PassPhrase, PaddingMode.PKCS7);
        }
        catch (CryptographicException)
        {
            DebugLog(name, "Invalid encrypted data.");
            throw;
        }

        WriteBytes(name, enciphered);
        DebugLog(name, $"Writing complete. Exists: {Exists(name)}; Size: {enciphered.Length}");
    }

    public override string Read(string name)
    {
        // Declared outside the try so that the handler can describe it; it stays empty when the
        // file itself could not be read.
        byte[] stored = [];
        try
        {
            stored = ReadBytes(name);
            DebugLog(name, $"Reading {stored.Length} compressed bytes.");
            return Encoding.UTF8.GetString(
                GZipUtil.Decompress(EncryptionUtil.DecryptData(stored, settings.PassPhrase, PaddingMode.PKCS7)!)
            );
        }
        catch (Exception failure)
        {
            DebugLog(
                name,
                failure is CryptographicException ? $"{Describe(stored)}\nContents of file tampered with" : "Unable to parse contents"
            );
            CrashReporter.LogThrownException(failure);
            throw;
        }
    }

    private static string Describe(byte[] bytes)
    {
        // Of 250 bytes, the first 50 and the last 50, from index 200, are shown.
        const int half = LoggedBytes / 2;
        return bytes.Length <= LoggedBytes
            ? $"File contents: {StringUtil.ToPrintableString(bytes, 0, bytes.Length)}"
            : $"File contents (truncated): {StringUtil.ToPrintableString(bytes, 0, half)}...{StringUtil.ToPrintableString(bytes, bytes.Length - half, half)}";
    }

    private static void DebugLog(string name, string message)
    {
        var line = $"Data filename: {name}; {message}";
        SaveLog.Write(line);
        if (!IssueType.Saving.LogToCrashReport)
            CrashReporter.Log(line);
    }
}
