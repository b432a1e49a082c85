namespace PDLX.Shared;

/// <summary>The addresses of the service that keeps recorded races.</summary>
public static class MultiplayerEndpoints
{
    public const string ServiceID = "asyncmp2";

    public const string NextGame = "nextGame";
    public const string NextGameMetadatas = "nextGameMetadatas";
    public const string Game = "game";
    public const string SubmitGame = "submitGame";
}
