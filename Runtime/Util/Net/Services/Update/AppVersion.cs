using Lattix.Util.Text;

namespace Lattix.Util.Net.Services.Update;

internal static class AppVersion
{
    public static bool IsOlderThan(string? version) =>
        VersionUtil.EncodeVersion(World.Current.Platform.AppVersion) < VersionUtil.EncodeVersion(version);
}
