/*
 * Holds the content, fire date and user data of one notification and guards them with a single
 * flag. Each public setter passes its value through Writable, which throws once MakeReadOnly has
 * run; ID gets there by way of SetUserInfo. Nothing clears the flag on the same object, so a
 * scheduled notification can only be changed as a Clone.
 */
using Engine.Json;
using Lattix.Util.Collections;

namespace Lattix.Util.LocalNotifications;

/// <summary>A message that the device shows at a set time. It becomes read-only when it is scheduled.</summary>
public class LocalNotification
{
    private const string IDKey = "ID";

    public DateTime FireDate
    {
        get;
        set => field = Writable(value);
    }

    public CalendarUnit RepeatInterval
    {
        get;
        set => field = Writable(value);
    }

    public string? Title
    {
        get;
        set => field = Writable(value);
    }

    public string? Body
    {
        get;
        set => field = Writable(value);
    }

    public JsonMap? UserInfo
    {
        get;
        set => field = Writable(value);
    }

    public string? Channel
    {
        get;
        set => field = Writable(value);
    }

    public int BadgeNumber
    {
        get;
        set => field = Writable(value);
    }

    /// <summary>The bytes of a PNG file.</summary>
    public byte[]? Icon
    {
        get;
        set => field = Writable(value);
    }

    /// <summary>Kept in <see cref="UserInfo"/>; empty when there is none.</summary>
    public string ID
    {
        get => UserInfo.GetStringValue(IDKey) ?? "";
        set => SetUserInfo(IDKey, value);
    }

    public bool ReadOnly { get; private set; }

    public void MakeReadOnly() => ReadOnly = true;

    /// <summary>A writable copy.</summary>
    public LocalNotification Clone()
    {
        var copy = (LocalNotification)MemberwiseClone();
        // The copied flag may be true, so it must be cleared before UserInfo is set, or that
        // setter would throw. The clone gets its own map, so a new ID on it leaves the source
        // alone, while the Icon array stays shared.
        copy.ReadOnly = false;
        copy.UserInfo = UserInfo is null ? null : new JsonMap(UserInfo);
        return copy;
    }

    public override string ToString() =>
        $"[LocalNotification: FireDate={FireDate}, RepeatInterval={RepeatInterval}, Title={Title}, Body={Body}, UserInfo={UserInfo}, BadgeNumber={BadgeNumber}, ReadOnly={ReadOnly}]";

    internal void SetUserInfo(string key, string value)
    {
        // Assigned even when the map exists, because the setter checks the flag and the indexer
        // below does not.
        UserInfo = UserInfo ?? [];
        UserInfo[key] = value;
    }

    private T Writable<T>(T value) => ReadOnly ? throw new InvalidOperationException("Notification is read-only") : value;
}
