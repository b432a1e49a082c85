using System.Globalization;
using Engine.Json;
using Lattix.Saving.Serialization;

namespace Lattix.Util.Net.Services.Tournaments;

public enum TournamentType
{
    player = 0,
    guild = 1,
}

/// <summary>A tournament as the service describes it, under the service's names. An app derives its own record to add fields.</summary>
[SuppressMessage("Naming", "CA1708", Justification = "Each date comes as a text under the service's name, and is parsed into a property.")]
public class TournamentInfo
{
    public enum TournamentServiceState
    {
        unknown = 0,
        registration = 1,
        pending = 2,
        running = 3,
        ended = 4,
        done = ended,
    }

    public string? tournamentID { get; set; }

    /// <summary>Empty when the tournament has no registration window.</summary>
    public string? registrationEndDateTime { get; set; }

    public string? startDateTime { get; set; }

    public string? endDateTime { get; set; }

    public string? metricType { get; set; }

    public TournamentType tournamentType { get; set; }

    public JsonMap? metadata { get; set; }

    /// <summary>The preview of the player's paused run.</summary>
    public string? inProgressPreview { get; set; }

    public bool canPlay { get; set; } = true;

    public string? unbanDate { get; set; }

    public bool guildParticipating { get; set; }

    public TournamentServiceState status { get; set; }

    public List<string> guildIDs { get; set; } = [];

    [DoNotSerialize]
    public DateTime? RegistrationEndDateTime { get; private set; }

    [DoNotSerialize]
    public DateTime StartDateTime { get; private set; }

    [DoNotSerialize]
    public DateTime EndDateTime { get; private set; }

    [DoNotSerialize]
    public bool HasInProgressPreview => !string.IsNullOrWhiteSpace(inProgressPreview);

    /// <summary>Sets the date properties to the moments at which the app's clock shows what the texts say on the service's clock.</summary>
    public void SetupTimeOffset(DateTime serverTime, DateTime localTime)
    {
        var offset = localTime.ToUniversalTime() - serverTime.ToUniversalTime();
        ParseDates(date => date.ToUniversalTime() + offset);
    }

    /// <summary>Copies the fields that differ from player to player.</summary>
    /// <param name="fieldsToKeep">The names of those that stay as they are.</param>
    public void CopyUserSpecificInformation(TournamentInfo source, IReadOnlySet<string>? fieldsToKeep)
    {
        if (Copies(nameof(inProgressPreview)))
            inProgressPreview = source.inProgressPreview;
        if (Copies(nameof(guildParticipating)))
            guildParticipating = source.guildParticipating;
        if (Copies(nameof(canPlay)))
            canPlay = source.canPlay;
        if (Copies(nameof(unbanDate)))
            unbanDate = source.unbanDate;

        bool Copies(string field) => fieldsToKeep?.Contains(field) != true;
    }

    internal void ParseDates(Func<DateTime, DateTime> convert)
    {
        RegistrationEndDateTime = string.IsNullOrEmpty(registrationEndDateTime) ? null : Parse(registrationEndDateTime);
        StartDateTime = Parse(startDateTime);
        EndDateTime = Parse(endDateTime);

        DateTime Parse(string? text) => convert(DateTime.Parse(text ?? "", CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind));
    }
}

public sealed class GetTournamentsResponse<TTournamentInfo>
{
    public TTournamentInfo[]? tournaments { get; init; }
}
