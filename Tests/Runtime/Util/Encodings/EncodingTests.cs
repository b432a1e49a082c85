using System.Security.Cryptography;
using System.Text;
using Lattix.Util.Encodings;

namespace Tests.Runtime.Util.Encodings;

public class EncodingTests
{
    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 2)]
    [InlineData(5, 6)]
    [InlineData(6, 7)]
    [InlineData(7, 9)]
    [InlineData(100, 117)]
    public void Base116_brings_back_what_it_wrote(int byteCount, int characterCount)
    {
        var random = new Random(byteCount);
        byte[][] samples = [new byte[byteCount], [.. Enumerable.Repeat((byte)255, byteCount)], new byte[byteCount]];
        random.NextBytes(samples[2]);
        foreach (var bytes in samples)
        {
            var text = Base116.Encode(bytes);

            Assert.Equal(characterCount, text.Length);
            Assert.Equal(bytes, Base116.Decode("x" + text, 1));
        }
    }

    [Fact]
    public void Base116_leaves_room_in_front()
    {
        Base116.Encode([1, 2, 3], 1, 2, out var output, 2);

        Assert.Equal("\0\0" + Base116.Encode([2, 3]), new string(output));
    }

    [Theory]
    [InlineData("aa\u000A", "Invalid character 10 ('\u000A') at index 2")]
    [InlineData("\u007Fa", "Invalid character 127 ('\u007F') at index 0")]
    [InlineData(
        "~~~~~~~",
        "String contains invalid sequence: \"~~~~~~~\", corresponding to 282621973446655 which is larger than 281474976710655"
    )]
    [InlineData("a", "The last group of the text must contain more than one character.")]
    public void Base116_refuses_what_it_never_writes(string text, string message) =>
        Assert.Equal(message, Assert.Throws<FormatException>(() => Base116.Decode(text)).Message);

    [Theory]
    [InlineData("87cURD]i,\"Ebo80", "Hello World!")]
    [InlineData("87cURDZ", "Hello")]
    [InlineData("z/c", "\0\0\0\0.")]
    [InlineData("", "")]
    public void Ascii85_is_read(string text, string expected) => Assert.Equal(expected, Encoding.ASCII.GetString(Ascii85.Decode(text)));

    [Theory]
    [InlineData("87z", "Invalid character 'z' in Ascii85 block at index 2.")]
    [InlineData("87\tcU", "Invalid character '\\t' in Ascii85 block at index 2.")]
    [InlineData("87cUR8", "The final Ascii85 block must contain more than one character.")]
    public void Ascii85_refuses_other_text(string text, string message)
    {
        Assert.Equal(message, Assert.Throws<FormatException>(() => Ascii85.Decode(text)).Message);
        Assert.Throws<OverflowException>(() => Ascii85.Decode("uuuuu"));
    }

    [Fact]
    public void Digests()
    {
        Assert.Equal("D41D8CD98F00B204E9800998ECF8427E", HashUtil.CalculateMd5Hash(""));
        Assert.Equal(
            "97yD9DBThCSxMpjmqm+xQ+9NWaFJRhdZl0edvC0aPNg=",
            HashUtil.MakeHMAC("The quick brown fox jumps over the lazy dog", "key")
        );
    }

    [Fact]
    public void Encrypted_bytes_come_back_with_their_key_only()
    {
        byte[] data = [1, 2, 3];

        var encrypted = EncryptionUtil.EncryptData(data, "key", PaddingMode.PKCS7);

        Assert.Equal(16, encrypted!.Length);
        Assert.Equal(data, EncryptionUtil.DecryptData(encrypted, "key", PaddingMode.PKCS7));
        Assert.Throws<CryptographicException>(() => EncryptionUtil.DecryptData(encrypted, "another", PaddingMode.PKCS7));
        Assert.Null(EncryptionUtil.EncryptData(data, null, PaddingMode.PKCS7));
    }
}
