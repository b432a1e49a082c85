namespace PDLX.Desktop;

/// <summary>The program cannot run on this machine or with these options. The message tells the user why, and needs no stack trace.</summary>
public sealed class LaunchException(string message) : Exception(message);
