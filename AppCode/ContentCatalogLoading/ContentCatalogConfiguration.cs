/*
 * Turns the environment of the running game into the addresses of its badge and releases.
 * Environment.EnvironmentString picks one set of IDs, IsAndroid picks the bucket from that set,
 * and both go into the bucket address that the badge and content addresses share. Derived values
 * are computed on each read, so a changed setting shows in the next one. A load first reads the
 * badge from BadgeInfoURL, then passes the release ID found there to GetContentURL.
 */
using Lattix.Startup;

namespace PDLX.ContentCatalogLoading;

/// <summary>The addresses of the content-delivery service for the environment that the game runs in.</summary>
public sealed class ContentCatalogConfiguration
{
    public string ContentRootURL { get; set; } = "https://content.emberflats.example/client_api/v1";

    public string ContentEnvironmentIDDev { get; set; } = "5b0c7a52-91d3-4c1e-8a40-0d6f2e7b3c11";

    public string ContentEnvironmentIDTest { get; set; } = "e3a9d614-27bf-4f08-b5c2-6c19a84d7f22";

    public string ContentEnvironmentIDStaging { get; set; } = "8f46b0e7-d15a-4b93-9e7d-42c3f1a06d33";

    public string ContentEnvironmentIDProduction { get; set; } = "1cd82f95-6e04-47a1-a3b8-97e5d0c4b844";

    public string ContentBucketIDDevAndroid { get; set; } = "a7e15c30-4b8d-49f6-82d1-3f0b9c6e5a01";

    public string ContentBucketIDTestAndroid { get; set; } = "36f9b2d8-c07e-4a15-9b64-e8a1d53c7f02";

    public string ContentBucketIDStagingAndroid { get; set; } = "d4028e6b-79a3-4dc7-b1f5-5a7c2e90d803";

    public string ContentBucketIDProductionAndroid { get; set; } = "70bc4f19-e2d6-4358-8c0a-b6d94f31e204";

    public string ContentBucketIDDevIOS { get; set; } = "c95d07a4-1f62-4e8b-a739-08e4b6d2c905";

    public string ContentBucketIDTestIOS { get; set; } = "2e6a93f1-8d45-40bc-95e8-71f3a0c8b606";

    public string ContentBucketIDStagingIOS { get; set; } = "f18347cd-5a90-4b27-8fd3-c92e6b15a407";

    public string ContentBucketIDProductionIOS { get; set; } = "49d7e082-b3c1-46f9-be52-1a08d7f49c08";

    /// <summary>The badge that points at the release to use.</summary>
    public string ContentBadgeID { get; set; } = "content-v1";

    public string ContentCatalogName { get; set; } = "catalog_0.1.0.bin";

    /// <summary>Every other platform uses the iOS buckets.</summary>
    public bool IsAndroid { get; set; } = true;

    public TestEnvironmentInstance Environment
    {
        // Created on the first read and then kept, so later reads see the same instance until
        // another is set.
        get => field ??= new TestEnvironmentInstance();
        set;
    }

    public string ContentEnvironmentID => Ids.Environment;

    public string ContentBucketID => IsAndroid ? Ids.AndroidBucket : Ids.IOSBucket;

    /// <summary>
    /// Names the badge and no release, so the answer depends on where the badge points at that
    /// moment.
    /// </summary>
    public string BadgeInfoURL => $"{BucketURL}/release_by_badge/{ContentBadgeID}";

    private string BucketURL => $"{ContentRootURL}/environments/{ContentEnvironmentID}/buckets/{ContentBucketID}";

    /// <summary>
    /// The match is case-sensitive, and a string not listed here selects production. For example,
    /// "exttest" with IsAndroid false gives ContentEnvironmentIDTest and ContentBucketIDTestIOS.
    /// </summary>
    private (string Environment, string AndroidBucket, string IOSBucket) Ids =>
        Environment.EnvironmentString switch
        {
            "dev" => (ContentEnvironmentIDDev, ContentBucketIDDevAndroid, ContentBucketIDDevIOS),
            "test" or "exttest" => (ContentEnvironmentIDTest, ContentBucketIDTestAndroid, ContentBucketIDTestIOS),
            "staging" => (ContentEnvironmentIDStaging, ContentBucketIDStagingAndroid, ContentBucketIDStagingIOS),
            _ => (ContentEnvironmentIDProduction, ContentBucketIDProductionAndroid, ContentBucketIDProductionIOS),
        };

    /// <param name="version">The id of a release.</param>
    public string GetContentURL(string path, string? version) =>
        string.IsNullOrEmpty(version)
            ? throw new ArgumentException("Version is required for remote content URLs", nameof(version))
            : $"{BucketURL}/releases/{version}/entry_by_path/content/?path={path}";

    /// <summary>
    /// Looks only at the selected environment and bucket, so an empty staging ID does not matter
    /// while production is selected. It tests for null or empty text, not for the form of an ID.
    /// </summary>
    public bool IsValid() =>
        !new[] { ContentRootURL, ContentEnvironmentID, ContentBucketID, ContentBadgeID, ContentCatalogName }.Any(string.IsNullOrEmpty);

    public string GetConfigurationSummary() =>
        $"Environment: {ContentEnvironmentID}, Bucket: {ContentBucketID}, Badge: {ContentBadgeID}, Catalog: {ContentCatalogName}";
}
