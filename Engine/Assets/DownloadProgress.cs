namespace Engine.Assets;

/// <summary>Counts the bytes of a running download; any thread may add to it.</summary>
internal sealed class DownloadProgress
{
    private long downloaded;
    private long total;

    public DownloadStatus Status => new(Interlocked.Read(ref downloaded), Interlocked.Read(ref total));

    public void Expect(long bytes) => Interlocked.Add(ref total, bytes);

    public void Add(long bytes) => Interlocked.Add(ref downloaded, bytes);
}
