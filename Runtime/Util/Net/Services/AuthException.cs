namespace Lattix.Util.Net.Services;

/// <summary>A service does not know who asks, or does not let them.</summary>
public class AuthException(string message) : Exception(message);
