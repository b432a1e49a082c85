using Engine.Injection;

namespace Lattix.IDs;

internal static class IDServices
{
    public static void Add(Container container)
    {
        container.AddShared<IVornickIDsDataSource, VornickIDsDataSource>();
        container.AddShared<LumiskVornickIDsModule>();
        container.AddForward<IVornickIDFetcherModule, LumiskVornickIDsModule>();
        container.AddForward<IVornickIDFetcherModule, LumiskVornickIDsModule>("Lumisk");
    }
}
