/*
 * Checks which changes a cloud save record sends, which it holds back during an upload and what is
 * left after the server's answer. Two tests work on Record values alone; the third stores one
 * through the service and reads it after a relaunch.
 */
using Lattix.Util.Net.Services.CloudSave;
using Record = Lattix.Util.Net.Services.CloudSave.HarvaneSaveDataAPIService.Record;

namespace Tests.Runtime.Util.Net;

public class CloudRecordTests
{
    /// <summary>
    /// Shared by the tests, which build on the records returned from it. MarkSyncStarted comes
    /// last, because it moves the amounts collected so far into the running upload.
    /// </summary>
    private static readonly Record Uploading = new Record()
        .WithData("{}")
        .WithDelta("Gold", 3, 0)
        .WithDelta("Cash", 0, 0)
        .MarkSyncStarted();

    [Fact]
    public void An_upload_reports_only_amounts_that_are_not_zero() =>
        Assert.Equal(
            """{"inventoryEarned":{"Gold":3}}""",
            Record.PendingDeltaToJSONObject(Uploading.SynchronizingPostedInventoryDelta)!.ToString()
        );

    [Fact]
    public void What_changed_during_an_upload_waits_for_the_next_one()
    {
        // Gold has 3 in the upload and gains 2 meanwhile. Acceptance settles only the 3, so +2
        // stays pending, not +5.
        var accepted = Uploading
            .WithDelta("Gold", 2, 0)
            .WithData("""{"a":"b"}""")
            .MarkSynchronizedAfterSuccessfulPostFromPersistedSnapshot("v2", "me");

        Assert.Equal((true, false), (accepted.NeedsSync, accepted.Synchronizing));
        Assert.Equal("[Gold, (+2, -0)]", Assert.Single(accepted.PendingInventoryDelta!).ToString());
    }

    [Fact]
    public void A_written_record_is_read_again_after_a_relaunch_and_the_servers_data_settles_it()
    {
        using var device = new OnlineDevice();
        device.Get<HarvaneSaveDataAPIService>().WriteRecord(Uploading);

        device.Relaunch();
        var service = device.Get<HarvaneSaveDataAPIService>();
        Assert.Equal(Uploading.SynchronizingCommitID, service.ReadRecord().SynchronizingCommitID);
        service.Resolve("""{"a":"b"}""", "v7", alreadySynchronized: true);

        // Compares whole records, so a leftover commit id or pending amount would fail too.
        Assert.Equal(
            new Record
            {
                Data = """{"a":"b"}""",
                VersionId = "v7",
                Synchronized = true,
            },
            service.ReadRecord()
        );
    }
}
