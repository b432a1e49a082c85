namespace PDLX.Desktop;

/// <summary>Notices that the machine runs out of memory.</summary>
internal sealed class MemoryWatch
{
    private int fullCollections = GC.CollectionCount(GC.MaxGeneration);

    /// <summary>Asked in every frame it answers once for each time that the collector found the machine too full.</summary>
    public bool HasRunLow()
    {
        var collections = GC.CollectionCount(GC.MaxGeneration);
        if (collections == fullCollections)
            return false;

        fullCollections = collections;
        var memory = GC.GetGCMemoryInfo(GCKind.FullBlocking);
        return memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes && memory.HighMemoryLoadThresholdBytes > 0;
    }
}
