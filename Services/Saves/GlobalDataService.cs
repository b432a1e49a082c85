using System.Text;
using Lattix.Util.Net.Services.CloudSave;

namespace PDLX.Server.Saves;

/// <summary>Keeps tagged datasets that belong to no player. Its protocol has no tokens, and all environments use the production host.</summary>
public sealed class GlobalDataService : ILocalService
{
    private const string DatasetParameter = "dataset";
    private const string VersionParameter = "versionId";
    private const string CommitParameter = "preCommitId";

    public string ID => GlobalDataAPIService.ServiceID;

    public void Configure(ServiceBuilder service)
    {
        service.Host = service.Environment.GetProductionHost(ID);
        service.Migrate(
            VersionedDocuments.Schema + "CREATE TABLE dataset_tags (dataset TEXT NOT NULL, tag TEXT NOT NULL, value TEXT NOT NULL);"
        );
        service
            .Get("save")
            .AllowAnonymous()
            .Handle(request => ToJson(DatasetsIn(request).Fetch(request.Query(DatasetParameter), request.OptionalQuery(VersionParameter))));
        service.Post("save").AllowAnonymous().Handle(Upload);
        service
            .Get("saveResult")
            .AllowAnonymous()
            .Handle(request =>
                ToJson(
                    DatasetsIn(request)
                        .GetOutcome(
                            request.Query(DatasetParameter),
                            request.OptionalQuery(VersionParameter),
                            request.Query(CommitParameter)
                        )
                )
            );
        service.Get("saves").AllowAnonymous().Handle(List);
    }

    private static object ToJson(DocumentAnswer answer) =>
        new
        {
            answer.Status,
            VersionId = answer.Version,
            answer.Data,
        };

    private VersionedDocuments DatasetsIn(ServiceContext context) => new(context, ID);

    private object Upload(ServiceRequest request)
    {
        var dataset = request.Query(DatasetParameter);
        if (string.IsNullOrWhiteSpace(request.BodyText))
            throw RefusalException.Invalid("The dataset has no data.");

        var answer = DatasetsIn(request)
            .Upload(dataset, request.BodyText, request.OptionalQuery(VersionParameter), request.OptionalQuery(CommitParameter));
        if (answer.Status == SaveStatus.DataSaved && request.OptionalQuery("metadataTags") is { } tags)
        {
            request.Db.Execute($"DELETE FROM dataset_tags WHERE dataset = {dataset}");
            foreach (var (tag, value) in ServiceJson.ReadInput<Dictionary<string, object?>>(Encoding.UTF8.GetBytes(tags)))
                request.Db.Execute($"INSERT INTO dataset_tags VALUES ({dataset}, {tag}, {value?.ToString() ?? ""})");
        }

        return ToJson(answer);
    }

    private object List(ServiceRequest request)
    {
        IEnumerable<string> datasets = request.Db.Query<string>($"SELECT name FROM documents WHERE shelf = {ID} ORDER BY name");
        foreach (var (tag, value) in request.Http.Request.Query)
            datasets = datasets.Intersect(
                request.Db.Query<string>($"SELECT dataset FROM dataset_tags WHERE tag = {tag} AND value = {value.ToString()}")
            );
        return new { Datasets = datasets.ToArray() };
    }
}
