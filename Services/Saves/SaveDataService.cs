using System.Text.Json.Nodes;
using Lattix.Saving.DataStorage;
using PDLX.Server.Hosting;
using static Lattix.Util.Net.Services.CloudSave.HarvaneSaveDataAPIService;

namespace PDLX.Server.Saves;

/// <summary>Keeps one save for each player. It does not look into the save and checks no balances.</summary>
public sealed class SaveDataService : ILocalService
{
    public string ID => ServiceID;

    public void Configure(ServiceBuilder service)
    {
        service.Migrate(VersionedDocuments.Schema + "CREATE TABLE save_logs (player TEXT PRIMARY KEY, logs TEXT NOT NULL);");
        service
            .Get(DataEndpoint)
            .Handle(request => ToJson(SavesIn(request).Fetch(request.Player, request.OptionalQuery(VersionParameter))));
        service.Post(DataEndpoint).LimitBody(LocalServer.MaxBodyBytes).Handle(Upload);
        service
            .Get(SaveResultEndpoint)
            .Handle(request =>
                ToJson(SavesIn(request).GetOutcome(request.Player, request.OptionalQuery(VersionParameter), request.Query(CommitParameter)))
            );
        service.OnPlayerDeleted(
            (context, player) =>
            {
                SavesIn(context).Delete(player);
                context.Db.Execute($"DELETE FROM save_logs WHERE player = {player}");
            }
        );
    }

    private static object ToJson(DocumentAnswer answer) =>
        new
        {
            answer.Status,
            VersionID = answer.Version,
            Data = answer.Data is null ? null : JsonNode.Parse(answer.Data),
        };

    private VersionedDocuments SavesIn(ServiceContext context) => new(context, ID);

    /// <summary>An upload without a version never replaces a save: it comes from a device that has not seen that save.</summary>
    private object Upload(ServiceRequest request)
    {
        var upload = request.Body<UploadBody>();
        if (string.IsNullOrWhiteSpace(upload.Data.MetaBytes) || string.IsNullOrWhiteSpace(upload.Data.GameBytes))
            throw RefusalException.Invalid("The save has no metadata or no game data.");

        if (upload.Logs is not null)
            request.Db.Execute($"REPLACE INTO save_logs VALUES ({request.Player}, {upload.Logs})");
        return ToJson(
            SavesIn(request)
                .Upload(
                    request.Player,
                    upload.Data.ToJson(),
                    request.OptionalQuery(VersionParameter),
                    request.OptionalQuery(CommitParameter)
                )
        );
    }

    /// <param name="Logs">The device's recent log lines; the latest are kept for support.</param>
    private sealed record UploadBody(RecordTexts Data, string? Logs = null);
}
