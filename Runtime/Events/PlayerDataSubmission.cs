using System.Text.RegularExpressions;
using Engine.Json;
using Lattix.Util.Device;

namespace Lattix.Events;

/// <summary>A player's contact details for an event.</summary>
public sealed partial record PlayerDataSubmission(string App)
{
    private const string Octet = "([0-1]?[0-9]{1,2}|25[0-5]|2[0-4][0-9])";

    public string? EventID { get; private init; }

    public string? PlayerID { get; private init; }

    public string? UserName { get; private init; }

    public string? Name { get; private init; }

    public string? Email { get; private init; }

    public string? Country { get; private init; }

    /// <summary>Matches in linear time, whatever is typed.</summary>
    [GeneratedRegex(
        $@"^(([\w-]+\.)+[\w-]+|([a-zA-Z]{{1}}|[\w-]{{2,}}))@(({Octet}\.{Octet}\.{Octet}\.{Octet}){{1}}|([a-zA-Z]+[\w-]+\.)+[a-zA-Z]{{2,4}})$",
        RegexOptions.NonBacktracking
    )]
    private static partial Regex EmailPattern { get; }

    /// <summary>The address itself, or an empty text when it is none.</summary>
    public static string ValidateEmail(string? text) => text is not null && EmailPattern.IsMatch(text) ? text : "";

    public PlayerDataSubmission WithEventID(string? eventID) => this with { EventID = eventID };

    public PlayerDataSubmission WithPlayerID(string? playerID) => this with { PlayerID = playerID };

    public PlayerDataSubmission WithUserName(string? userName) => this with { UserName = userName };

    public PlayerDataSubmission WithName(string? name) => this with { Name = name };

    public PlayerDataSubmission WithEmail(string? email) => this with { Email = ValidateEmail(email) };

    public PlayerDataSubmission WithCountry(string? country) => this with { Country = country };

    public JsonMap ToJson() =>
        new()
        {
            ["app"] = App,
            ["eventID"] = EventID,
            ["playerID"] = PlayerID,
            ["player"] = new JsonMap
            {
                ["userName"] = UserName,
                ["name"] = Name,
                ["emailAddress"] = Email,
                ["deviceID"] = DeviceUID.GetStandardDeviceID(),
                ["country"] = Country,
            },
        };
}
