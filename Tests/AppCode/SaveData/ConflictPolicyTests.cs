/*
 * Checks which save is kept when the device and the cloud disagree, and when the player has to
 * choose. Each row builds two records that differ in progress, saving device and time, and expects
 * "ask" or the side that is taken.
 */
using Lattix.Saving.DataStorage;
using PDLX.SaveData;

namespace Tests.AppCode.SaveData;

public class ConflictPolicyTests
{
    /// <summary>
    /// With local progress 2 against 1 and an hour's lead, the saving device decides: a cloud save
    /// from "this" is just an older state and is replaced, one from "other" needs the player.
    /// </summary>
    [Theory]
    [InlineData("the cloud has no progress", 1, 0, "other", 1, "Local")]
    [InlineData("neither has progress", 0, 0, "other", 1, "Local")]
    [InlineData("only the cloud has progress", 0, 1, "other", 1, "Remote")]
    [InlineData("both hold the same game", 1, 1, "other", -1, "Local")]
    [InlineData("the cloud holds this device's earlier save", 2, 1, "this", 1, "Local")]
    [InlineData("the cloud holds this device's later save", 1, 2, "this", -1, "ask")]
    [InlineData("another device has played", 2, 1, "other", 1, "ask")]
    public void Decide(string situation, int localEvents, int remoteEvents, string remoteDevice, int localHoursAhead, string expected)
    {
        using var test = new TestWorld();
        var (local, remote) = (Record(localEvents, "this", localHoursAhead), Record(remoteEvents, remoteDevice, 0));

        // AutomaticResolution is consulted only after RequiresUserAction has said no.
        var decision = ConflictPolicy.RequiresUserAction(local, remote)
            ? "ask"
            : ConflictPolicy.AutomaticResolution(local, remote).Type.ToString();

        Assert.True(expected == decision, situation);
    }

    /// <summary>
    /// Completed licence events serve as the measure of progress, 0 meaning none. Only the distance
    /// between the two hours matters, so a negative hour is fine.
    /// </summary>
    private static MainData Record(int licenceEvents, string device, int hour) =>
        new(
            new IdentityData(),
            new Metadata { SavingDeviceID = device, SaveDate = DateTime.UnixEpoch.AddHours(hour) },
            new PDLX.SaveData.GameData { SaveID = "save", License = { CompletedEventCount = licenceEvents } },
            new MergedTransactionData()
        );
}
