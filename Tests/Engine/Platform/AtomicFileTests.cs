using Engine.Platform;

namespace Tests.Engine.Platform;

public class AtomicFileTests
{
    [Fact]
    public void Parallel_writes_all_succeed_and_leave_one_whole_version()
    {
        using var device = new HeadlessPlatform();
        var path = Path.Combine(device.PersistentDataPath, "save");

        Parallel.For(
            0,
            40,
            new ParallelOptions { MaxDegreeOfParallelism = 8 },
            i => AtomicFile.WriteText(path, new string((char)('0' + i), 100_000))
        );

        Assert.Single(File.ReadAllText(path).Distinct());
        Assert.Equal([path], Directory.GetFiles(device.PersistentDataPath));
    }
}
