/*
 * Converts a notification from and to the map that the plugin exchanges as JSON. The constructor
 * fills in a default for each missing entry, and ToDictionary leaves out optional entries that are
 * not set. Only a read-only notification takes over the identifier from the map, so only such a
 * one writes it back.
 */
using Engine.Json;
using Lattix.Util.Collections;
using Lattix.Util.Json;
using Lattix.Util.Time;

namespace Lattix.Util.LocalNotifications;

/// <summary>A notification in the JSON form of the <see cref="INotificationPlugin"/>.</summary>
public sealed class AndroidLocalNotification : LocalNotification
{
    internal const string FireDateKey = "fireDate";
    internal const string ExtrasKey = "extras";
    internal const string IdentifierKey = "identifier";

    /// <summary>The plugin's own number; only notifications that came from the plugin have one.</summary>
    private readonly int? identifier;

    /// <param name="map">Null gives an empty notification.</param>
    public AndroidLocalNotification(JsonMap? map = null, bool readOnly = false)
    {
        // Counted in milliseconds from 1970 in UTC; a missing entry gives 1970 itself.
        FireDate = DateTime.UnixEpoch.AddMilliseconds(map.Get(FireDateKey, 0L));
        RepeatInterval = (CalendarUnit)map.Get("repeatInterval", 0);
        Title = map.Get("title", "");
        Body = map.Get("body", "");
        // The extras are JSON text inside a string, so they are parsed separately here and written
        // as text again in ToDictionary.
        UserInfo = JsonText.TryParseMap(map.Get(ExtrasKey, "{}"));
        Channel = map.Get("channel", World.Current.Platform.ProductName);
        BadgeNumber = map.Get("badge", -1);
        Icon = map.Get<string>("image") is { } image ? Convert.FromBase64String(image) : null;
        SaveAsDelivered = map.Get("saveAsDelivered", false);
        if (!readOnly)
            return;

        // A missing key must stay null rather than become 0, since ToDictionary writes any
        // identifier that is not null.
        identifier = map?.ContainsKey(IdentifierKey) == true ? map.Get(IdentifierKey, 0) : null;
        MakeReadOnly();
    }

    public bool SaveAsDelivered { get; set; }

    public JsonMap ToDictionary(bool includeIcon = true)
    {
        // The cast binds before the multiplication, so the date is written in whole seconds: 12.9
        // seconds would become 12000 milliseconds.
        var map = new JsonMap
        {
            [FireDateKey] = (long)TimeUtil.ToSecondsSince1970(FireDate) * 1000,
            ["repeatInterval"] = (int)RepeatInterval,
            ["title"] = Title,
            ["body"] = Body,
            ["channel"] = Channel,
        };
        if (UserInfo is not null)
            map[ExtrasKey] = UserInfo.ToJson();
        if (includeIcon && Icon is not null)
            map["image"] = Convert.ToBase64String(Icon);
        if (identifier is not null)
            map[IdentifierKey] = identifier;
        if (SaveAsDelivered)
            map["saveAsDelivered"] = true;
        return map;
    }

    public string ToJSON(bool includeIcon = true) => ToDictionary(includeIcon).ToJson();
}
