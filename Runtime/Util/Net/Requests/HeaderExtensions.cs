using System.Collections.Specialized;

namespace Lattix.Util.Net.Requests;

internal static class HeaderExtensions
{
    /// <summary>One pair for each value, in the order in which the headers were added.</summary>
    public static IEnumerable<(string Name, string Value)> ToPairs(this NameValueCollection headers) =>
        from name in headers.AllKeys
        from value in headers.GetValues(name) ?? []
        select (name!, value);

    public static NameValueCollection ToHeaders(this IEnumerable<(string Name, string Value)> pairs)
    {
        var headers = new NameValueCollection(StringComparer.OrdinalIgnoreCase);
        foreach (var (name, value) in pairs)
            headers.Add(name, value);
        return headers;
    }
}
