/*
 * Checks that AtomicFile.WriteText leaves one complete version under competing writers, and that
 * it outlasts a short obstruction of the target path.
 */
using Engine.Platform;

namespace Tests.Engine.Platform;

public class AtomicFileTests
{
    [Fact]
    public void Parallel_writes_all_succeed_and_leave_one_whole_version()
    {
        using var device = new HeadlessPlatform();
        var path = Path.Combine(device.PersistentDataPath, "save");

        // Each writer repeats a character of its own, so a mixture of two versions would show as
        // more than one distinct character.
        Parallel.For(
            0,
            40,
            new ParallelOptions { MaxDegreeOfParallelism = 8 },
            i => AtomicFile.WriteText(path, new string((char)('0' + i), 100_000))
        );

        Assert.Single(File.ReadAllText(path).Distinct());
        // No temporary file may remain beside the target.
        Assert.Equal([path], Directory.GetFiles(device.PersistentDataPath));
    }

    [Fact]
    public async Task What_stands_in_the_way_for_a_moment_does_not_lose_a_write()
    {
        using var device = new HeadlessPlatform();
        var path = Path.Combine(device.PersistentDataPath, "save");

        // Only Windows refuses to replace a file that is open, but no system replaces a folder.
        Directory.CreateDirectory(path);
        var removal = Task.Run(async () =>
        {
            await Task.Delay(100);
            Directory.Delete(path);
        });
        // The folder still blocks the path here, so the write has to keep trying for about 100
        // milliseconds until it is gone.
        AtomicFile.WriteText(path, "new");
        await removal;

        Assert.Equal("new", File.ReadAllText(path));
    }
}
