using System.Text;
using System.Text.RegularExpressions;

namespace Lattix.Util.Text;

/// <summary>Version numbers as text and as codes that compare like the versions.</summary>
public static partial class VersionUtil
{
    public static int ConvertToInt(string versionString) => ConvertToInt(versionString, out _, out _, out _);

    /// <summary>Two decimal digits a part: "1.2.3" is 10203. What is no number counts as 0.</summary>
    public static int ConvertToInt(string versionString, out int major, out int minor, out int bugfix)
    {
        var parts = versionString.Split('.');
        major = Part(0);
        minor = Part(1);
        bugfix = Part(2);
        return (major * 10000) + (minor * 100) + bugfix;

        int Part(int index) => index < parts.Length && int.TryParse(parts[index], out var number) ? number : 0;
    }

    public static string ConvertToString(int version) => $"{version / 10000}.{version / 100 % 100}.{version % 100}";

    /// <summary>Packs the first version number in the text, up to four parts of 0 to 255, into 32 bits; 0 when there is none.</summary>
    public static long EncodeVersion(string? fullVersionString)
    {
        if (fullVersionString is null || VersionPattern().Match(fullVersionString) is not { Success: true } match)
            return 0;

        var code = 0L;
        var shift = 32;
        foreach (var part in match.Value.Split('.'))
        {
            if (!byte.TryParse(part, out var number))
            {
                Log.W($"Invalid version number {fullVersionString}Version number too large");
                return 0;
            }

            shift -= 8;
            code |= (long)number << shift;
        }

        return code;
    }

    public static string DecodeVersion(long codedVersion)
    {
        var text = new StringBuilder().Append((byte)(codedVersion >> 24));
        for (var shift = 16; (codedVersion & ((1L << (shift + 8)) - 1)) != 0; shift -= 8)
            text.Append('.').Append((byte)(codedVersion >> shift));
        return text.ToString();
    }

    [GeneratedRegex(@"([0-9]+\.){0,3}[0-9]+")]
    private static partial Regex VersionPattern();
}
