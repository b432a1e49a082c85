using System.Text.RegularExpressions;
using Engine.Json;
using Lattix.Util.Device;

namespace Lattix.Events;

/// <summary>A player's contact details for an event.</summary>
public sealed partial class PlayerDataSubmission(string app)
{
    private const string Octet = "([0-1]?[0-9]{1,2}|25[0-5]|2[0-4][0-9])";

    private string? eventID;
    private string? playerID;
    private string? userName;
    private string? name;
    private string? email;
    private string? country;

    /// <summary>Matches in linear time, whatever is typed.</summary>
    [GeneratedRegex(
        $@"^(([\w-]+\.)+[\w-]+|([a-zA-Z]{{1}}|[\w-]{{2,}}))@(({Octet}\.{Octet}\.{Octet}\.{Octet}){{1}}|([a-zA-Z]+[\w-]+\.)+[a-zA-Z]{{2,4}})$",
        RegexOptions.NonBacktracking
    )]
    private static partial Regex EmailPattern { get; }

    /// <summary>The address itself, or an empty text when it is none.</summary>
    public static string ValidateEmail(string? text) => text is not null && EmailPattern.IsMatch(text) ? text : "";

    public PlayerDataSubmission WithEventID(string? value) => Store(out eventID, value);

    public PlayerDataSubmission WithPlayerID(string? value) => Store(out playerID, value);

    public PlayerDataSubmission WithUserName(string? value) => Store(out userName, value);

    public PlayerDataSubmission WithName(string? value) => Store(out name, value);

    public PlayerDataSubmission WithEmail(string? value) => Store(out email, ValidateEmail(value));

    public PlayerDataSubmission WithCountry(string? value) => Store(out country, value);

    public string GetApp() => app;

    public string? GetEventID() => eventID;

    public string? GetPlayerID() => playerID;

    public string? GetUsername() => userName;

    public string? GetName() => name;

    public string? GetEmail() => email;

    public string? GetCountry() => country;

    public JsonMap ToJson() =>
        new()
        {
            ["app"] = app,
            ["eventID"] = eventID,
            ["playerID"] = playerID,
            ["player"] = new JsonMap
            {
                ["userName"] = userName,
                ["name"] = name,
                ["emailAddress"] = email,
                ["deviceID"] = DeviceUID.GetStandardDeviceID(),
                ["country"] = country,
            },
        };

    private PlayerDataSubmission Store(out string? detail, string? value)
    {
        detail = value;
        return this;
    }
}
