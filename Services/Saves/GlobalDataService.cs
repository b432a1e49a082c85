/*
 * Stores datasets by name for callers without a token and finds them again by their tags.
 * Versions, uploads and their outcomes are left to VersionedDocuments, which is created for each
 * request on that request's transaction. Tags lie in a table of their own, which Upload rewrites
 * after a successful save and List searches.
 */
using System.Text;
using Lattix.Util.Net.Services.CloudSave;
using static Lattix.Util.Net.Services.CloudSave.GlobalDataAPIService;

namespace PDLX.Server.Saves;

/// <summary>Keeps tagged datasets that belong to no player. Its protocol has no tokens, and all environments use the production host.</summary>
public sealed class GlobalDataService : ILocalService
{
    private const int MaxTags = 20;

    public string ID => GlobalDataAPIService.ServiceID;

    public void Configure(ServiceBuilder service)
    {
        service.Host = service.Environment.GetProductionHost(ID);
        service.Migrate(
            VersionedDocuments.Schema + "CREATE TABLE dataset_tags (dataset TEXT NOT NULL, tag TEXT NOT NULL, value TEXT NOT NULL);"
        );
        // Serves the lookup in List: tag and value select the entries, and the dataset's name can
        // be read from the index itself.
        service.Migrate("CREATE INDEX dataset_tags_by_value ON dataset_tags (tag, value, dataset)");
        service
            .Get(Endpoints.GetSave)
            .AllowAnonymous()
            .Handle(request => ToJson(DatasetsIn(request).Fetch(request.Query(Keys.Dataset), request.OptionalQuery(Keys.VersionId))));
        service.Post(Endpoints.PostSave).AllowAnonymous().Handle(Upload);
        service
            .Get(Endpoints.GetSaveResult)
            .AllowAnonymous()
            .Handle(request =>
                ToJson(
                    DatasetsIn(request)
                        .GetOutcome(request.Query(Keys.Dataset), request.OptionalQuery(Keys.VersionId), request.Query(Keys.PreCommitId))
                )
            );
        service.Get(Endpoints.GetSaveList).AllowAnonymous().Handle(List);
    }

    private static object ToJson(DocumentAnswer answer) =>
        new
        {
            answer.Status,
            VersionId = answer.Version,
            answer.Data,
        };

    /// <summary>
    /// Upload applies this to the tags it stores, and List to its filters, where it also bounds the
    /// number of queries.
    /// </summary>
    private static void RequireFewTags(int count)
    {
        if (count > MaxTags)
            throw RefusalException.Invalid($"A dataset has at most {MaxTags} tags.");
    }

    private VersionedDocuments DatasetsIn(ServiceContext context) => new(context, ID);

    private object Upload(ServiceRequest request)
    {
        var dataset = request.Query(Keys.Dataset);
        if (string.IsNullOrWhiteSpace(request.BodyText))
            throw RefusalException.Invalid("The dataset has no data.");

        var answer = DatasetsIn(request)
            .Upload(dataset, request.BodyText, request.OptionalQuery(Keys.VersionId), request.OptionalQuery(Keys.PreCommitId));
        // Tags change only together with saved data. Without the parameter the old ones stay,
        // while an empty object removes them all. Tags that are malformed or too many refuse the
        // request, which rolls the saved data back as well.
        if (answer.Status == SaveStatus.DataSaved && request.OptionalQuery(Keys.MetadataTags) is { } tags)
        {
            var values = ServiceJson.ReadInput<Dictionary<string, object?>>(Encoding.UTF8.GetBytes(tags));
            RequireFewTags(values.Count);
            request.Db.Execute($"DELETE FROM dataset_tags WHERE dataset = {dataset}");
            // Values are kept as text, and List must be asked for the same text: 3 becomes "3",
            // true becomes "True", and null becomes an empty string.
            foreach (var (tag, value) in values)
                request.Db.Execute($"INSERT INTO dataset_tags VALUES ({dataset}, {tag}, {value?.ToString() ?? ""})");
        }

        return ToJson(answer);
    }

    /// <summary>
    /// Each query parameter is a tag that must match, so two parameters return only the datasets
    /// that have both. Without parameters every dataset is listed.
    /// </summary>
    private object List(ServiceRequest request)
    {
        RequireFewTags(request.Http.Request.Query.Count);
        IEnumerable<string> datasets = request.Db.Query<string>($"SELECT name FROM documents WHERE shelf = {ID} ORDER BY name");
        // A parameter given twice is one entry whose values are joined by a comma: a=1&a=2 looks
        // for the value "1,2".
        foreach (var (tag, value) in request.Http.Request.Query)
            datasets = datasets.Intersect(
                request.Db.Query<string>($"SELECT dataset FROM dataset_tags WHERE tag = {tag} AND value = {value.ToString()}")
            );
        return new { Datasets = datasets.ToArray() };
    }
}
