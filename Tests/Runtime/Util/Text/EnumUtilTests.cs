/*
 * Checks the order in which EnumUtil lists members and what it accepts as a member, on an enum
 * with one negative value.
 */
using Lattix.Util.Text;

namespace Tests.Runtime.Util.Text;

public class EnumUtilTests
{
    private enum Sign
    {
        M = -1,
        Z = 0,
        P = 1,
    }

    [Fact]
    public void Negative_members_come_first_unless_the_order_is_unsigned()
    {
        // Read as unsigned, -1 is the largest value, so M moves from the front to behind P.
        Assert.Equal([Sign.M, Sign.Z, Sign.P], EnumUtil.GetValues<Sign>());
        Assert.Equal([Sign.Z, Sign.P, Sign.M], EnumUtil.GetValues<Sign>(signedOrder: false));
        Assert.Equal(["M", "Z", "P"], EnumUtil.GetNames<Sign>());
        Assert.Equal(["Z", "P", "M"], EnumUtil.GetNames<Sign>(signedOrder: false));
    }

    [Theory]
    [InlineData("p", Case.Insensitive, true, 1)]
    [InlineData("p", Case.Sensitive, false, 0)]
    [InlineData(" P ", Case.Sensitive, true, 1)]
    [InlineData("7", Case.Sensitive, true, 7)]
    [InlineData("", Case.Sensitive, false, 0)]
    [InlineData(null, Case.Sensitive, false, 0)]
    public void Members_are_read_by_name_or_number(string? text, Case sensitivity, bool isMember, int value)
    {
        // "7" parses though no member has that value, and a failed parse leaves 0, which is Z.
        Assert.Equal(isMember, EnumUtil.TryParse(text, sensitivity, out Sign sign));
        Assert.Equal((Sign)value, sign);
    }
}
