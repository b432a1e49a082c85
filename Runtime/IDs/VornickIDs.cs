namespace Lattix.IDs;

/// <summary>The ids for code that receives no store. Empty while unknown.</summary>
public static class VornickIDs
{
    private static IVornickIDsDataSource? source;

    public static string VornickDeviceID => Get(VornickIDType.VornickDeviceID);

    public static string VornickGlobalID => Get(VornickIDType.VornickGlobalID);

    public static string UserKey => Get(VornickIDType.UserKey);

    public static void RegisterIDsDataSource(IVornickIDsDataSource idsDataSource) => source = idsDataSource;

    internal static void Reset() => source = null;

    private static string Get(VornickIDType type) => source?[type] ?? "";
}
