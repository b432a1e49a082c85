using System.Text;
using Lattix.Util.Files;

namespace Tests.Runtime.Util.Files;

public sealed class CircularFileTests : IDisposable
{
    private readonly string path = Path.GetTempFileName();

    public void Dispose() => File.Delete(path);

    [Theory]
    [InlineData("nothing written", 20, "", "")]
    [InlineData("fits", 20, "abc|def", "abcdef")]
    [InlineData("ends exactly at the end", 6, "abc|def", "abcdef")]
    [InlineData("goes on at the beginning after that", 6, "abc|def|g", "bcdefg")]
    [InlineData("a write that wraps", 20, "0123456789abcde|ABCDEFGHIJ", "56789abcdeABCDEFGHIJ")]
    [InlineData("one write longer than the ring", 4, "abcdefgh", "efgh")]
    public void The_newest_bytes_are_read_back_in_order(string rule, int capacity, string writes, string expected)
    {
        foreach (var text in writes.Split('|'))
        {
            // Each write comes from a new process.
            using var writer = new CircularFileOutputStream(path, capacity);
            writer.Write(Encoding.ASCII.GetBytes(text));
        }

        Assert.True(expected == ReadAll(), rule);
        Assert.True(new FileInfo(path).Length <= capacity + 12);
    }

    [Theory]
    [InlineData(new byte[] { 1, 2, 3 })]
    [InlineData(new byte[] { 0, 0, 0, 0, 67, 0, 70, 0, 99, 0, 0, 0, 5 })]
    [InlineData(new byte[] { 0, 0, 0, 0, 67, 0, 70, 0, 2, 0, 0, 0, 5 })]
    public void What_is_no_ring_is_replaced_by_a_writer(byte[] content)
    {
        File.WriteAllBytes(path, content);

        using (var writer = new CircularFileOutputStream(path, 20))
            writer.Write("new"u8);

        Assert.Equal("new", ReadAll());
    }

    [Fact]
    public void A_smaller_ring_cuts_the_file_and_a_reader_refuses_what_is_none()
    {
        using (var writer = new CircularFileOutputStream(path, 30))
            writer.Write("0123456789"u8);
        using (var writer = new CircularFileOutputStream(path, 4))
            writer.Write("ab"u8);

        Assert.Equal("ab", ReadAll());
        File.WriteAllText(path, "no ring at all");
        Assert.Throws<IOException>(() => new CircularFileInputStream(path));
    }

    private string ReadAll()
    {
        using var reader = new CircularFileInputStream(path);
        var buffer = new byte[reader.Size() + 5];
        var count = reader.Read(buffer);
        Assert.Equal(-1, reader.Read());
        return Encoding.ASCII.GetString(buffer, 0, Math.Max(0, count));
    }
}
