/*
 * Carries a player's figures between the save game and the JSON map that is shared with team
 * mates. MemberSummaryWriter fills in most properties, ToSummaryPlayerData turns them into a map,
 * and FromSummaryPlayerData reads such a map back without failing on malformed values.
 */
using Engine.Json;
using Lattix.Saving.Serialization;
using PDLX.SaveData;

namespace PDLX.Teams;

/// <summary>The summary of a player that team mates see.</summary>
public sealed class TeamMemberData : ReflectionSerializable
{
    public AvatarSelection AvatarSelection { get; private set; } = new();

    /// <summary>
    /// The default value stands for "not noted yet"; FirstPlayedRecorder writes only over that.
    /// </summary>
    public DateTime FirstPlayedTime { get; set; }

    public int PlayerLevel { get; set; }

    public int LadderRank { get; set; }

    public int TotalRaces { get; set; }

    /// <summary>
    /// 0 means that no car has a recorded time, so it must not be ranked as the fastest.
    /// </summary>
    public float BestElapsedTime { get; set; }

    public int RacesWon { get; set; }

    public int PerfectShifts { get; set; }

    public int PerfectRevs { get; set; }

    public int PerfectRaces { get; set; }

    public int ReactionTimesUnder50ms { get; set; }

    public int CarsOwned { get; set; }

    public int CarsOwnable { get; set; }

    public int TotalCarLevels { get; set; }

    public int PartsOwned { get; set; }

    public int PartsOwnable { get; set; }

    public int TotalPartLevels { get; set; }

    public int WinsWith50sCars { get; set; }

    public int WinsWith60sCars { get; set; }

    public int WinsWith70sCars { get; set; }

    public int WinsWith80sCars { get; set; }

    public int WinsWith90sCars { get; set; }

    public int WinsWithModernCars { get; set; }

    /// <summary>The summary comes from another device, so missing values keep their defaults and a malformed one reads as empty.</summary>
    public static TeamMemberData FromSummaryPlayerData(JsonMap? summary)
    {
        try
        {
            // A null summary is read as an empty map, which leaves PlayerLevel at 0. TeamService
            // relies on this to see that a summary needs uploading.
            return ReflectionDeserializer.DeserializeFromDict<TeamMemberData>(summary ?? [], allowInconsistentData: true) ?? new();
        }
        catch (Exception failure) when (failure is FormatException or InvalidDataException)
        {
            // Only format and data errors end here; other exceptions reach the caller.
            Log.W($"A player's summary cannot be read: {failure.Message}");
            return new();
        }
    }

    public JsonMap ToSummaryPlayerData() => ReflectionSerializer.SerializeToDictionary(this);
}
