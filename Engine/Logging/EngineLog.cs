using System.Diagnostics;

namespace Engine.Logging;

/// <summary>The kinds of line in the engine's log; the numbers are stored and sent.</summary>
public enum LogKind
{
    Error = 0,
    Assert = 1,
    Warning = 2,
    Info = 3,
    Exception = 4,
}

/// <param name="StackTrace">Where the line was written; empty for plain information.</param>
/// <param name="Context">The object that the line is about, when its writer named one.</param>
public sealed record LogLine(LogKind Kind, string Text, string StackTrace, object? Context)
{
    public bool IsError => Kind is LogKind.Error or LogKind.Exception or LogKind.Assert;
}

/// <summary>The engine's own log. Any thread may write; a failing listener never reaches the writer.</summary>
public static class EngineLog
{
    private static readonly Listeners Outside = new();

    /// <summary>
    /// Raised at once on whatever thread wrote the line. Who subscribes while a world runs hears the lines of that world alone, until it ends.
    /// </summary>
    public static event Action<LogLine> Written
    {
        add => (World.IsRunning ? World.State<Listeners>() : Outside).Heard += value;
        remove
        {
            Outside.Heard -= value;
            if (World.IsRunning)
                World.State<Listeners>().Heard -= value;
        }
    }

    /// <summary>When set, a failed assertion throws instead of being logged.</summary>
    public static bool AssertionsThrow { get; set; }

    public static void Info(string text, object? context = null) => Write(LogKind.Info, text, "", context);

    public static void Warning(string text, object? context = null) => Write(LogKind.Warning, text, CallerStack(), context);

    public static void Error(string text, object? context = null) => Write(LogKind.Error, text, CallerStack(), context);

    public static void Exception(Exception exception, object? context = null) =>
        Write(LogKind.Exception, $"{exception.GetType().Name}: {exception.Message}", exception.ToString(), context);

    public static void Assert(bool holds, string text, object? context = null)
    {
        if (holds)
            return;

        if (AssertionsThrow)
            throw new AssertionException(text);

        Write(LogKind.Assert, text, CallerStack(), context);
    }

    private static void Write(LogKind kind, string text, string stackTrace, object? context)
    {
        var line = new LogLine(kind, text, stackTrace, context);
        Outside.Tell(line);
        if (World.IsRunning)
            World.State<Listeners>().Tell(line);
    }

    private static string CallerStack() => new StackTrace(2, fNeedFileInfo: true).ToString();

    private sealed class Listeners
    {
        public event Action<LogLine>? Heard;

        public void Tell(LogLine line)
        {
            foreach (var listener in Delegate.EnumerateInvocationList(Heard))
            {
                try
                {
                    listener(line);
                }
                catch (Exception failure)
                {
                    Console.Error.WriteLine($"A log listener failed: {failure.Message}");
                }
            }
        }
    }
}

public sealed class AssertionException(string message) : Exception(message);
