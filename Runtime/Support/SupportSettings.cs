namespace Lattix.Support;

/// <summary>Where players' requests go, and how the game proves that they are its own.</summary>
public sealed record SupportSettings
{
    public const string Section = "support";

    /// <summary>The support service, with "https" and without a path.</summary>
    public required Uri ApiAddress { get; init; }

    /// <summary>32 letters and digits that the service knows, too.</summary>
    public required string SigningKey { get; init; }

    /// <summary>Stands in the request of a player who gives no address.</summary>
    public required string PlaceholderEmail { get; init; }

    /// <summary>Where players can write when the form does not work.</summary>
    public required string SupportEmail { get; init; }

    public required Uri Website { get; init; }
}
