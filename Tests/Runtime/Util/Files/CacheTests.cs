using System.Net;
using Lattix.Util.Files;
using Lattix.Util.Time;

namespace Tests.Runtime.Util.Files;

public sealed class CacheTests : IDisposable
{
    private static readonly DateTime Start = new(2024, 3, 5, 14, 0, 0, DateTimeKind.Utc);

    private readonly TestWorld test = new();
    private readonly FakeTimeSource time = new() { Now = Start };
    private readonly string folder;

    public CacheTests() => folder = Path.Combine(test.World.Platform.TemporaryCachePath, "files");

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Files_are_kept_until_they_are_too_old(bool inMemory)
    {
        IFileCache cache = inMemory ? new InMemoryCache(time) : new FileCache(folder, time);
        cache.CacheFile("news/a.txt", "ä");
        cache.CacheFile("b.bin", [1, 2]);
        time.Now += TimeSpan.FromHours(1);
        cache.CacheFile("news/c.txt", "new");

        Assert.Equal([0xC3, 0xA4], cache.GetFile("news/a.txt"));
        Assert.Equal("ä", cache.GetFileString("news/a.txt", TimeSpan.FromHours(1.1)));
        Assert.Null(cache.GetFileString("news/a.txt", TimeSpan.FromHours(1)));
        Assert.True(cache.FileIsCached("news/a.txt"));

        cache.CleanCache(TimeSpan.FromMinutes(30), "news");
        Assert.False(cache.FileIsCached("news/a.txt"));
        Assert.True(cache.FileIsCached("news/c.txt"));
        Assert.Null(cache.GetFile("b.bin", TimeSpan.Zero, deleteIfStale: true));
        Assert.False(cache.FileIsCached("b.bin"));
    }

    [Fact]
    public void Cleaning_does_not_follow_a_link_out_of_the_cache()
    {
        var outside = Path.Combine(test.World.Platform.PersistentDataPath, "precious.txt");
        File.WriteAllText(outside, "x");
        var cache = new FileCache(folder, time);
        cache.CacheFile("a.txt", "x");
        Directory.CreateSymbolicLink(Path.Combine(folder, "link"), Path.GetDirectoryName(outside)!);

        cache.CleanCache(TimeSpan.Zero);
        cache.CleanCache(TimeSpan.Zero, "link");

        Assert.True(File.Exists(outside));
    }

    [Fact]
    public void A_clean_file_cache_leaves_nothing_behind()
    {
        var cache = new FileCache(folder, time);
        cache.CacheFile(" /a/b.txt ", "x");
        Assert.Equal($"{Start:o} a/b.txt", File.ReadAllLines(Path.Combine(folder, "_cacheTimeFile")).Single());
        Assert.Equal("9dd4e461268c8034f5c8564e155c67a6", cache.GetFileHash("a/b.txt"));

        cache.CleanCache(TimeSpan.Zero);

        Assert.False(Directory.Exists(folder));
    }

    [Theory]
    [InlineData("../outside.txt")]
    [InlineData("a/../../outside.txt")]
    [InlineData("a\nb")]
    [InlineData("_cacheTimeFile")]
    [InlineData("")]
    public void Names_lead_nowhere_else(string name)
    {
        var cache = new FileCache(folder, time);
        File.WriteAllText(Path.Combine(test.World.Platform.TemporaryCachePath, "outside.txt"), "keep");

        Assert.Throws<ArgumentException>(() => cache.CacheFile(name, "x"));
        Assert.Throws<ArgumentException>(() => cache.DeleteFile(name));
        Assert.Throws<ArgumentException>(() => cache.CleanCache(TimeSpan.Zero, ".."));
    }

    [Fact]
    public void A_picture_is_downloaded_once_until_the_cache_is_cleared()
    {
        var server = new Server();
        test.World.Http = new HttpClient(server);
        var other = Path.Combine(test.World.Platform.TemporaryCachePath, "other");
        File.WriteAllText(other, "keep");

        Assert.Equal([1], Load("https://pictures.example/a.png"));
        Assert.Equal([1], Load("https://pictures.example/a.png"));
        Assert.Equal([2], Load("https://pictures.example/A.png"));
        Assert.Equal(29, Path.GetFileName(EngineWebRequestCache.UrlToCachePath("https://pictures.example/a.png")).Length);
        EngineWebRequestCache.ClearCache();
        Assert.Equal([3], Load("https://pictures.example/a.png"));

        Assert.True(File.Exists(other));
        Assert.Throws<HttpRequestException>(() => Load("https://pictures.example/missing"));
        Assert.Throws<HttpRequestException>(() => Load("https://pictures.example/missing"));
        Assert.Equal("keep"u8.ToArray(), Load(new Uri(other).AbsoluteUri));

        byte[] Load(string url) => test.Await(EngineWebRequestCache.LoadTextureFromCacheOrDownload(url));
    }

    public void Dispose() => test.Dispose();

    private sealed class Server : HttpMessageHandler
    {
        private byte requests;

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
            Task.FromResult(
                request.RequestUri!.AbsolutePath == "/missing"
                    ? new HttpResponseMessage(HttpStatusCode.NotFound)
                    : new HttpResponseMessage { Content = new ByteArrayContent([++requests]) }
            );
    }
}
