namespace Lattix.Util.Device;

public sealed record TestDeviceSettings
{
    public const string Section = "testDevice";

    /// <summary>The MD5 digest of the code that makes a machine a test device: 32 digits from 0 to 9 and A to F.</summary>
    public required string AccessCodeDigest { get; init; }
}
