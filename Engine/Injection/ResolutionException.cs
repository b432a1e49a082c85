namespace Engine.Injection;

/// <summary>The container could not provide a service.</summary>
public sealed class ResolutionException : Exception
{
    internal ResolutionException(string reason, Request request)
        : base($"{reason} (wanted: {request})") => Type = request.Type;

    /// <summary>The service that could not be provided.</summary>
    public Type Type { get; }
}
