namespace Lattix.IDs;

/// <summary>The ids for code that receives no store. Empty while unknown.</summary>
public static class VornickIDs
{
    public static string VornickDeviceID => Get(VornickIDType.VornickDeviceID);

    public static string VornickGlobalID => Get(VornickIDType.VornickGlobalID);

    public static string UserKey => Get(VornickIDType.UserKey);

    public static void RegisterIDsDataSource(IVornickIDsDataSource idsDataSource) => World.State<State>().Source = idsDataSource;

    private static string Get(VornickIDType type) => World.State<State>().Source?[type] ?? "";

    private sealed class State
    {
        public IVornickIDsDataSource? Source { get; set; }
    }
}
