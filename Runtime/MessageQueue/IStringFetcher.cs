namespace Lattix.MessageQueue;

/// <summary>Looks up the texts that players read.</summary>
public interface IStringFetcher
{
    string Get(string key);

    string Get(string key, string defaultValue);

    string Get(string key, object?[] format);

    string Get(string key, string defaultValue, object?[] format);
}
