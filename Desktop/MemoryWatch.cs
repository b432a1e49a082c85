namespace PDLX.Desktop;

/// <summary>Notices that the machine runs out of memory.</summary>
internal sealed class MemoryWatch
{
    private int fullCollections = GC.CollectionCount(GC.MaxGeneration);

    /// <summary>Polled every frame; true once for each garbage collection that found memory nearly full.</summary>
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
