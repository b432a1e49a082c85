/*
 * Pairs an error code with optional details, and carries an exception among those details instead
 * of in a field of its own. The constructor that takes an exception and the Exception property
 * meet through ExceptionKey.
 */
using Engine.Json;

namespace Lattix.Saving;

/// <summary>Why a record could not be loaded. The default value means success.</summary>
/// <param name="UserInfo">Details, under the keys declared here.</param>
public readonly record struct Error(ErrorCode Code, IReadOnlyDictionary<string, object?>? UserInfo = null)
{
    public const string RequiredUserKey = "requiredUser";
    public const string RecordVersionKey = "recordVersion";
    public const string AppVersionKey = "appVersion";
    public const string ExceptionKey = "exception";

    public Error(ErrorCode code, Exception? exception)
        : this(code, exception is null ? null : new JsonMap { [ExceptionKey] = exception }) { }

    public bool IsFailure => Code != ErrorCode.NoError;

    public Exception? Exception => UserInfo?.GetValueOrDefault(ExceptionKey) as Exception;

    public override string ToString()
    {
        // Turns each value into text, with null staying null, so the map holds only strings
        // whatever objects the details contain.
        var details = UserInfo?.Select(static entry => KeyValuePair.Create(entry.Key, (object?)entry.Value?.ToString()));
        return $"{nameof(Code)}: {Code}, {nameof(UserInfo)}: {(details is null ? null : new JsonMap(details))}, {nameof(Exception)}: {Exception}";
    }
}
