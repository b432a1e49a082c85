/*
 * Serves server-sent events over HTTP. The constructor starts listening and leaves AcceptAsync
 * running in the background, which hands each request to its own AnswerAsync. A request that
 * passes Judge gets a bounded queue in the shared readers; Send puts each line into the queues,
 * and AnswerAsync carries it from there to the response. Dispose aborts the open responses and
 * closes the listener, which ends the accept loop.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Text;
using System.Threading.Channels;

namespace Lattix.Util.Logging;

/// <summary>
/// Streams events to any number of readers. Each has its own queue, so a slow reader blocks nobody and loses its oldest lines.
/// </summary>
internal sealed class LogStream : IDisposable
{
    public const string EventsPath = "/events";

    private const int MostReaders = 16;
    private const int LinesPerReader = 1000;

    private readonly HttpListener listener = new();
    private readonly ConcurrentDictionary<Channel<string>, HttpListenerResponse> readers = new();

    public LogStream(string address)
    {
        listener.Prefixes.Add(address);
        listener.Start();
        _ = Task.Run(AcceptAsync);
    }

    /// <summary>
    /// TryWrite does not wait: with 1000 lines queued, the next one pushes out the oldest. The JSON
    /// must hold no raw line breaks, since a blank line ends an event.
    /// </summary>
    public void Send(string json)
    {
        foreach (var queue in readers.Keys)
            queue.Writer.TryWrite(json);
    }

    public void Dispose()
    {
        foreach (var response in readers.Values)
            response.Abort();
        listener.Close();
    }

    /// <summary>
    /// The first failed check decides, so a POST to an unknown path gets 400, not 404. A request
    /// without an Origin header passes, as command-line tools usually send none.
    /// </summary>
    private static HttpStatusCode Judge(HttpListenerRequest request)
    {
        if (!request.HttpMethod.Equals("GET", StringComparison.OrdinalIgnoreCase))
            return HttpStatusCode.BadRequest;
        if (!request.Url!.AbsolutePath.StartsWith(EventsPath, StringComparison.OrdinalIgnoreCase))
            return HttpStatusCode.NotFound;

        // Web pages of other origins must not be able to read the log.
        return request.Headers["Origin"] is { } origin && !IsOfThisMachine(origin) ? HttpStatusCode.Forbidden : HttpStatusCode.OK;
    }

    private static bool IsOfThisMachine(string origin) => Uri.TryCreate(origin, UriKind.Absolute, out var address) && address.IsLoopback;

    private async Task AcceptAsync()
    {
        while (listener.IsListening)
        {
            try
            {
                var context = await listener.GetContextAsync();
                _ = Task.Run(() => AnswerAsync(context));
            }
            catch (Exception) when (!listener.IsListening)
            {
                // Closing the listener makes the pending wait throw, so this is the normal way
                // out.
                return;
            }
            catch (HttpListenerException failure)
            {
                EngineLog.Warning($"[VornickDebugLogStream] Accept error: {failure.Message}");
            }
        }
    }

    private async Task AnswerAsync(HttpListenerContext context)
    {
        var response = context.Response;
        var status = readers.Count < MostReaders ? Judge(context.Request) : HttpStatusCode.ServiceUnavailable;
        response.StatusCode = (int)status;
        response.ContentType = status == HttpStatusCode.OK ? "text/event-stream" : "text/plain; charset=utf-8";
        if (status != HttpStatusCode.OK)
        {
            response.Close();
            return;
        }

        response.SendChunked = true;
        response.Headers["Cache-Control"] = "no-cache";
        // Browsers let a page of another origin read the stream only if that origin is named here;
        // Judge has already accepted it.
        if (context.Request.Headers["Origin"] is { } origin)
            response.Headers["Access-Control-Allow-Origin"] = origin;

        var queue = Channel.CreateBounded<string>(
            new BoundedChannelOptions(LinesPerReader) { FullMode = BoundedChannelFullMode.DropOldest }
        );
        // Registered before the first write, so that lines sent meanwhile wait in the queue.
        readers[queue] = response;
        try
        {
            // A comment, which tells the reader at once that the stream has begun.
            await response.OutputStream.WriteAsync(":\n\n"u8.ToArray());
            await foreach (var json in queue.Reader.ReadAllAsync())
                await response.OutputStream.WriteAsync(Encoding.UTF8.GetBytes($"data: {json}\n\n"));
        }
        catch (Exception failure) when (failure is HttpListenerException or IOException or ObjectDisposedException)
        {
            // The reader has gone, or the stream has ended.
        }
        finally
        {
            // Otherwise Send would go on filling a queue that has no reader, and it would still
            // count towards MostReaders.
            readers.TryRemove(queue, out _);
        }
    }
}
