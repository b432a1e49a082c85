using System.Globalization;
using System.Text.RegularExpressions;

namespace Lattix.Util.Text;

public static partial class StringUtil
{
    private const string LocalPart = """(?:".+?(?<!\\)"|[0-9a-z](?:\.(?!\.)|[-\w!#$%&'*+/=?^`{}|~])*(?<=[0-9a-z]))""";
    private const string AddressLiteral = @"\[(?:[0-9]{1,3}\.){3}[0-9]{1,3}\]";
    private const string DomainName = "(?:[0-9a-z][-0-9a-z]*[.])+[0-9a-z][-0-9a-z]{0,22}[0-9a-z]";

    /// <summary>Whether the text has the form of an e-mail address. Domains may be written in any script.</summary>
    public static bool IsValidEmail(string? email)
    {
        if (string.IsNullOrWhiteSpace(email))
            return false;

        var domain = email.IndexOf('@') + 1;
        if (domain == 0 || domain == email.Length)
            return false;

        try
        {
            return EmailPattern().IsMatch(email[..domain] + new IdnMapping().GetAscii(email, domain));
        }
        catch (ArgumentException)
        {
            return false;
        }
    }

    /// <summary>Needs no time limit: its time grows with the length of the text alone.</summary>
    [GeneratedRegex($@"^{LocalPart}@(?:{AddressLiteral}|{DomainName})\z", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex EmailPattern();
}
