using System.Formats.Nrbf;
using System.Security.Cryptography;
using System.Text;
using Engine.Json;
using Lattix.Saving.DataStorage;
using Lattix.Util.Encodings;

namespace Lattix.Saving.Legacy;

/// <summary>
/// Reads the save format of early versions, for data recovery: a prefix, then the Ascii85 text of a compressed binary object graph
/// and its checksum. The graph is only inspected; no type that it names is ever loaded.
/// </summary>
public static class Mk01Decoder
{
    public const int HashLength = 16;

    private const string Prefix = "Mk01a";

    /// <param name="record">Its datasets are still texts; null on any failure.</param>
    public static Error LoadRecord<TMainData>(string? text, out TMainData? record)
        where TMainData : class, IMainData<TMainData>
    {
        SaveLog.Write("Loading record");
        record = null;
        if (text is null)
            return new Error(ErrorCode.NoData);

        var error = Decode(text, out var compressed);
        if (error.IsFailure)
            return error;

        try
        {
            var root = NrbfDecoder.Decode(new MemoryStream(GZipUtil.Decompress(compressed)));
            if (root is not ClassRecord graph || graph.TypeName.Name != typeof(TMainData).Name)
                return Fail(ErrorCode.DeserializationError, $"Expected {typeof(TMainData).Name} but got {root.TypeName.FullName}");

            record = TMainData.FromTexts(
                new RecordTexts(
                    ReadText(graph, "Meta"),
                    ReadText(graph, "Identity"),
                    ReadText(graph, "Game"),
                    ReadText(graph, "Transaction")
                )
            );
            return default;
        }
        catch (Exception failure)
        {
            Log.Ex(failure);
            return new Error(ErrorCode.DeserializationError, failure);
        }
    }

    /// <summary>The checksum by which the game recognises data that it wrote.</summary>
    public static byte[] HashData(ReadOnlySpan<byte> bytes)
    {
        var settings = SaveFormatSettings.Read();
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.MD5);
        hash.AppendData(settings.LegacySecret1);
        hash.AppendData(bytes);
        hash.AppendData(settings.LegacySecret2);
        return hash.GetHashAndReset();
    }

    private static Error Decode(string text, out byte[] compressed)
    {
        compressed = [];
        if (text.Length < Prefix.Length)
            return Fail(ErrorCode.IncomprehensibleData, "Data format unrecognized; too short to be a valid record.");

        if (text.StartsWith($"\"{Prefix}", StringComparison.Ordinal))
        {
            if (!JsonText.TryParse(text, out var unquoted))
                return Fail(ErrorCode.IncomprehensibleData, "Data in incorrect JSON escaped format");
            text = (string)unquoted!;
        }

        if (!text.StartsWith(Prefix, StringComparison.Ordinal))
            return Fail(ErrorCode.IncomprehensibleData, $"Data format unrecognized; starts with {text[..Prefix.Length]}");

        byte[] bytes;
        try
        {
            bytes = Ascii85.Decode(text, Prefix.Length);
        }
        catch (Exception failure)
        {
            Log.Ex(failure);
            return new Error(ErrorCode.IncomprehensibleData, failure);
        }

        SaveLog.Write($"Loaded {bytes.Length} bytes");
        if (bytes.Length < HashLength)
            return Fail(ErrorCode.IncomprehensibleData, "Decoded data too short");

        compressed = bytes[..^HashLength];
        return HashData(compressed).AsSpan().SequenceEqual(bytes.AsSpan(^HashLength))
            ? default
            : Fail(ErrorCode.BadChecksum, "Data is invalid (modified externally?)");
    }

    private static string? ReadText(ClassRecord graph, string dataset) =>
        graph.HasMember($"{dataset}Bytes") && graph.GetRawValue($"{dataset}Bytes") is SZArrayRecord<byte> bytes
            ? Encoding.UTF8.GetString(bytes.GetArray())
            : null;

    private static Error Fail(ErrorCode code, string message)
    {
        Log.E(message);
        return new Error(code);
    }
}
