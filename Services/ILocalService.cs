namespace PDLX.Server;

/// <summary>One of the game's online services. It keeps its state in the database, never in fields.</summary>
public interface ILocalService
{
    /// <summary>The first label of its host name, and the key of its schema version.</summary>
    string ID { get; }

    /// <summary>Declares its tables, routes, socket modules and timed work. Called once, when the server starts.</summary>
    void Configure(ServiceBuilder service);
}
