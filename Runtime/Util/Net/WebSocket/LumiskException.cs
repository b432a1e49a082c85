namespace Lattix.Util.Net.WebSocket;

/// <summary>The real-time service could not be reached, reported an error or sent something invalid.</summary>
public sealed class LumiskException(string message) : Exception(message);
