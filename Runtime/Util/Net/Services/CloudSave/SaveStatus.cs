namespace Lattix.Util.Net.Services.CloudSave;

/// <summary>The status texts in the answers of the cloud save service and the global data service.</summary>
public static class SaveStatus
{
    public const string DataSaved = "data_saved";

    /// <summary>The service holds a version that the client's data is not based on.</summary>
    public const string DataMismatched = "data_mismatched";

    public const string SameData = "same_data";
    public const string NewDataVersion = "new_data_version";

    /// <summary>The service refused the upload and sent its own data.</summary>
    public const string DataDiscarded = "data_discarded";
}

/// <summary>The error codes with which those services refuse a request.</summary>
public static class SaveErrorCodes
{
    public const int SaveNotFound = 10;
    public const int PendingChanges = 50;
    public const int SaveLocked = 60;
}
