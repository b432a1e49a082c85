/*
 * Checks two number forms of a version: a decimal one with two digits a part, and a packed one
 * with a byte a part that can be decoded again.
 */
using Lattix.Util.Text;

namespace Tests.Runtime.Util.Text;

public class VersionUtilTests
{
    /// <summary>
    /// 1.2.3 gives 1 * 10000 + 2 * 100 + 3. An unreadable part counts as 0 and a fourth is ignored.
    /// </summary>
    [Theory]
    [InlineData("1.2.3", 10203)]
    [InlineData("2.10", 21000)]
    [InlineData("1.x.3.9", 10003)]
    public void Two_digits_a_part_make_a_version_number(string version, int code) => Assert.Equal(code, VersionUtil.ConvertToInt(version));

    /// <summary>
    /// The first part fills the highest byte, so 255 needs a long. Decoding drops zeros at the end
    /// but keeps those in between.
    /// </summary>
    [Theory]
    [InlineData("version 1.2.3 beta", 0x01020300, "1.2.3")]
    [InlineData("1.2.3.4.5", 0x01020304, "1.2.3.4")]
    [InlineData("255.0.2", 0xFF000200, "255.0.2")]
    [InlineData("1.0.0.5", 0x01000005, "1.0.0.5")]
    [InlineData("4", 0x04000000, "4")]
    [InlineData("none", 0, "0")]
    public void Packed_versions_compare_like_versions_and_read_back(string text, long code, string version)
    {
        Assert.Equal(code, VersionUtil.EncodeVersion(text));
        Assert.Equal(version, VersionUtil.DecodeVersion(code));
    }

    [Fact]
    public void A_part_too_large_is_reported_and_counts_as_no_version()
    {
        using var test = new TestWorld();

        Assert.Equal(0, VersionUtil.EncodeVersion("1.256"));
        Assert.Contains(test.LogLines, line => line.Text == "Invalid version number 1.256Version number too large");
    }
}
