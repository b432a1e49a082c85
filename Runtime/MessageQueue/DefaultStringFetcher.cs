using System.Globalization;

namespace Lattix.MessageQueue;

/// <summary>Has no texts of its own: the callers' defaults are the game's texts.</summary>
public sealed class DefaultStringFetcher : IStringFetcher
{
    public string Get(string key) => key;

    public string Get(string key, string defaultValue) => defaultValue;

    public string Get(string key, object?[] format) => string.Format(CultureInfo.CurrentCulture, key, format);

    public string Get(string key, string defaultValue, object?[] format) => string.Format(CultureInfo.CurrentCulture, defaultValue, format);
}
