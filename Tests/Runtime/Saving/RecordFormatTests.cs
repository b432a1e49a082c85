/*
 * Checks how saved games are read and written as a JSON record, in the enciphered local storage
 * and in the legacy Mk01 text. Texts is a valid record that the tests vary with "with"
 * expressions, and Load passes it to the reader under a chosen app version. For the legacy form
 * the tests make their own input: WriteGraph builds a serialized object, and EncodeLegacy
 * compresses it, appends a hash and writes it as text for Mk01Decoder.
 */
using System.Security.Cryptography;
using System.Text;
using Engine.Json;
using Lattix.Saving;
using Lattix.Saving.Backings;
using Lattix.Saving.DataStorage;
using Lattix.Saving.Legacy;
using Lattix.Startup;
using Lattix.Util.Encodings;
using Lattix.Util.Net.Services.CloudSave;
using PDLX.SaveData;
using Tests.Play.Network;

namespace Tests.Runtime.Saving;

public sealed class RecordFormatTests : IDisposable
{
    private static readonly RecordTexts Texts = new("""{"MinAppVersion":10203}""", "{}", """{"TotalCratesOpened":3}""", "{}");

    private readonly TestWorld test = new();

    public RecordFormatTests()
    {
        test.Device.ShippedAssetsPath = TestNetwork.SettingsFolder;
        test.ExpectError("");
    }

    public void Dispose() => test.Dispose();

    [Theory]
    [InlineData(" ", ErrorCode.NoData)]
    [InlineData("""{"transactionBytes":"{}"}""", ErrorCode.NoData)]
    [InlineData("{}", ErrorCode.IncomprehensibleData)]
    [InlineData("a saved game", ErrorCode.IncomprehensibleData)]
    [InlineData("{ broken }", ErrorCode.DeserializationError)]
    [InlineData("""{"gameBytes":"{}"}""", ErrorCode.DeserializationError)]
    public void What_is_no_record_gives_an_error_and_no_record(string text, ErrorCode expected)
    {
        Assert.Equal(expected, Load(text, 10203, out var record).Code);
        // A failed load must not hand out a half-filled record that a caller could go on to save.
        Assert.Null(record);
    }

    /// <summary>
    /// The JSON is well formed and only one transaction lacks its identifier, yet the whole record
    /// has to fail.
    /// </summary>
    [Fact]
    public void A_transaction_without_an_identifier_is_damage() =>
        Assert.Equal(
            ErrorCode.DeserializationError,
            Load((Texts with { TransactionBytes = """{"Transactions":[{}]}""" }).ToJson(), 10203, out _).Code
        );

    [Fact]
    public void A_record_loads_from_its_minimum_version_on_and_is_written_back_unchanged()
    {
        // The number 10203 reads as 1, 02, 03, so version 10202 is one too low and the error names
        // 1.2.3 as the version needed.
        Assert.Equal("1.2.3", Load(Texts.ToJson(), 10202, out _).UserInfo![Error.AppVersionKey]);
        Assert.False(Load(Texts.ToJson(), 10203, out var record).IsFailure);
        // RecordTexts compares by value, so this covers all of its texts at once.
        Assert.Equal(Texts, record!.SerializeAll());
    }

    [Fact]
    public void The_single_identity_of_an_old_record_becomes_an_entry()
    {
        Load((Texts with { IdentityBytes = """{"Provider":"password","ID":"Ada@example.org"}""" }).ToJson(), 10203, out var record);

        // The old pair of fields is emptied and moves to the dictionary under the provider's name,
        // with the identifier in lower case.
        Assert.Null(record!.IdentityData.Provider);
        Assert.Equal(new IdentityData.Identity("password", "ada@example.org", null), record.IdentityData.Identities["password"]);
    }

    [Fact]
    public void The_enciphered_storage_hides_the_text_and_notices_a_cut()
    {
        var storage = new EncodedFileSystemSyncServiceLocalStorage(
            new SaveFolder(new TestEnvironmentInstance()),
            SaveFormatSettings.Read()
        );

        storage.Write("Main", Texts.ToJson());
        var stored = storage.ReadBytes("Main");

        Assert.Equal(Texts.ToJson(), storage.Read("Main"));
        // Latin-1 turns each byte into one character, so readable text would be found wherever it
        // stood among the other bytes.
        Assert.DoesNotContain("gameBytes", Encoding.Latin1.GetString(stored));
        // Without its first byte the content is out of step, and reading has to throw instead of
        // returning garbage.
        storage.WriteBytes("Main", stored[1..]);
        Assert.ThrowsAny<CryptographicException>(() => storage.Read("Main"));
    }

    [Fact]
    public void A_legacy_record_is_read_plain_or_quoted()
    {
        var text = EncodeLegacy(WriteGraph("Game.MainData"));

        // The quoted form is the same text written as a JSON string, and both must lead to the
        // same 3 crates.
        Assert.All(
            [text, JsonText.Write(text)],
            form =>
            {
                Assert.False(Mk01Decoder.LoadRecord<MainData>(form, out var record).IsFailure);
                Assert.Equal(3, record!.GameData.TotalCratesOpened);
            }
        );
    }

    [Fact]
    public void A_legacy_record_that_is_not_the_games_own_is_refused()
    {
        Assert.Equal(ErrorCode.IncomprehensibleData, LoadLegacy("Mk02abc"));
        // Five '!' are five zero digits and stand for four zero bytes, which are no compressed
        // data.
        Assert.Equal(ErrorCode.IncomprehensibleData, LoadLegacy("Mk01a!!!!!"));
        Assert.Equal(ErrorCode.BadChecksum, LoadLegacy(EncodeLegacy(WriteGraph("Game.MainData"), isTampered: true)));
        // The hash is correct here, so only the name of the type can cause the refusal. In the
        // next case the hash is correct too, but the bytes are no object graph.
        Assert.Equal(ErrorCode.DeserializationError, LoadLegacy(EncodeLegacy(WriteGraph("System.Diagnostics.Process"))));
        Assert.Equal(ErrorCode.DeserializationError, LoadLegacy(EncodeLegacy([1, 2, 3])));

        static ErrorCode LoadLegacy(string text) => Mk01Decoder.LoadRecord<MainData>(text, out _).Code;
    }

    private static Error Load(string text, int appVersion, out MainData? record) =>
        MainRecordReader.LoadMainRecord<MainData, PDLX.SaveData.GameData>(text, appVersion, out record);

    /// <summary>An object with the single member "GameBytes" in the .NET Remoting Binary Format.</summary>
    private static byte[] WriteGraph(string typeName)
    {
        // The types matter: these constants are written as one byte each, while the plain numbers
        // in the arrays below are ints and take four.
        const byte library = 12,
            classWithTypes = 5,
            primitiveArrayType = 7,
            byteType = 2,
            reference = 9,
            primitiveArray = 15,
            end = 11;
        var game = Encoding.UTF8.GetBytes(Texts.GameBytes!);
        object[] header = [(byte)0, 1, -1, 1, 0, library, 2, "Game"];
        // The numbers must agree across the arrays: 2 is the library declared in the header, and
        // the reference to 3 points to the array that follows.
        object[] root = [classWithTypes, 1, typeName, 1, "GameBytes", primitiveArrayType, byteType, 2, reference, 3];
        object[] array = [primitiveArray, 3, game.Length, byteType, game, end];

        using var graph = new MemoryStream();
        using var writer = new BinaryWriter(graph);
        // The dynamic variable makes the writer choose its overload by the type of each value: a
        // string gets a length prefix, and a byte array is written raw. Changing the type of a
        // literal therefore changes the layout.
        foreach (dynamic field in header.Concat(root).Concat(array))
            writer.Write(field);
        return graph.ToArray();
    }

    private static string EncodeLegacy(byte[] graph, bool isTampered = false)
    {
        var compressed = GZipUtil.Compress(graph);
        // The hash covers the compressed bytes and stands behind them.
        byte[] payload = [.. compressed, .. Mk01Decoder.HashData(compressed)];
        // The change comes after hashing and hits the compressed part, so the stored hash no
        // longer fits.
        if (isTampered)
            payload[12]++;

        var text = new StringBuilder("Mk01a");
        foreach (var group in payload.Chunk(4))
        {
            // Four bytes make one number with the highest byte first, and bytes missing from the
            // last group count as 0. The sum is a long because four bytes can exceed an int.
            var value = Enumerable.Range(0, 4).Aggregate(0L, (sum, i) => (sum << 8) + group.ElementAtOrDefault(i));
            // A group of n bytes gives n + 1 digits in base 85, the highest first, counted from
            // '!'. A last group with the single byte 1 has the value 16,777,216, whose first two
            // digits are 0 and 27, and is written as "!<".
            text.AppendJoin(
                "",
                Enumerable.Range(0, group.Length + 1).Select(digit => (char)('!' + (value / (long)Math.Pow(85, 4 - digit) % 85)))
            );
        }

        return text.ToString();
    }
}
