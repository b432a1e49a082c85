using System.Net;
using System.Net.Sockets;
using Engine.Json;

namespace Lattix.Util.Logging;

/// <summary>Lets a developer read all log lines live, in a browser or with any tool that understands server-sent events.</summary>
public static class VornickDebugLogStreamServer
{
    private const string DefaultBindAddress = "127.0.0.1";
    private const string AnyAddress = "0.0.0.0";

    private static readonly Lock Gate = new();
    private static volatile LogStream? stream;
    private static string bindAddress = DefaultBindAddress;
    private static int port;

    public static bool IsEnabled => stream is not null;

    /// <summary>Starts, or starts anew. Where that fails the log says why.</summary>
    /// <param name="bindAddress">Null for this machine only.</param>
    public static void EnableLogStream(int port, string? bindAddress = null)
    {
        lock (Gate)
        {
            DisableLogStream();
            VornickDebugLogStreamServer.bindAddress = bindAddress ?? DefaultBindAddress;
            VornickDebugLogStreamServer.port = port;
            try
            {
                stream = new LogStream($"http://{(bindAddress == AnyAddress ? "*" : VornickDebugLogStreamServer.bindAddress)}:{port}/");
            }
            catch (Exception failure) when (failure is HttpListenerException or ArgumentException or SocketException)
            {
                EngineLog.Error($"[VornickDebugLogStream] Failed to start: {failure.Message}");
            }
        }
    }

    public static void DisableLogStream()
    {
        lock (Gate)
        {
            stream?.Dispose();
            stream = null;
        }
    }

    /// <summary>Null while nothing is streamed.</summary>
    public static string? GetStreamUrl() =>
        IsEnabled ? $"http://{(bindAddress == AnyAddress ? GetLocalIpAddress() : bindAddress)}:{port}{LogStream.EventsPath}" : null;

    /// <param name="message">The whole line as it stands in the file.</param>
    public static void EnqueueLogEntry(string category, string message, string timestamp, string? sourceFile) =>
        stream?.Send(
            JsonText.Write(
                new JsonMap
                {
                    ["category"] = category,
                    ["message"] = message,
                    ["timestamp"] = timestamp,
                    ["sourcePath"] = GetSourcePathAnchoredAtAssets(sourceFile),
                }
            )
        );

    /// <summary>The path from the project's folder "Assets" on; the whole path where there is none.</summary>
    public static string GetSourcePathAnchoredAtAssets(string? sourceFile)
    {
        var path = (sourceFile ?? "").Replace('\\', '/');
        return path[Math.Max(0, path.IndexOf("Assets/", StringComparison.OrdinalIgnoreCase))..];
    }

    private static string GetLocalIpAddress()
    {
        try
        {
            return Dns.GetHostAddresses(Dns.GetHostName(), AddressFamily.InterNetwork).FirstOrDefault()?.ToString() ?? "localhost";
        }
        catch (SocketException)
        {
            return "localhost";
        }
    }
}
