/*
 * Offers notes over HTTP and web sockets, along with slow, failing and timed work, so that tests
 * can provoke each of these in the server. The endpoints and the socket module share Read and Add,
 * so both ways store, push and refuse alike. HasSecondVersion counts only when Configure runs,
 * whereas SlowWork is looked up at each request and can be replaced while the server is running.
 */
using PDLX.Server;
using PDLX.Server.Routing;

namespace Tests.Services;

/// <summary>A small service that uses everything the server offers.</summary>
internal sealed class NotesService : ILocalService
{
    public const int ForbiddenWord = 7;

    public string ID => "notes";

    public bool HasSecondVersion { get; set; }

    public Func<string> SlowWork { get; set; } = static () => "done";

    public void Configure(ServiceBuilder service)
    {
        service.Migrate("CREATE TABLE notes (owner TEXT, text TEXT); CREATE TABLE ticks (at INTEGER)");
        // Changes only the rows that exist when it runs; notes added later keep their text.
        if (HasSecondVersion)
            service.Migrate("UPDATE notes SET text = text || '!'");

        service
            .Get("notes")
            .Handle(static request => new { Notes = Read(request, request.Player).Take(request.OptionalQuery<int>("limit") ?? 99) });
        service.Post("notes").Handle(static request => Add(request, request.Player, request.Body<Note>().Text));
        service.Get("slow").Handle(request => new { Result = request.Outside("work", SlowWork) });
        // The table does not exist, so the query throws.
        service.Get("failure").AllowAnonymous().Handle(static request => request.Db.Execute($"SELECT * FROM nothing"));
        service
            .Module("notes")
            .OnConnect(static _ => new { Greeting = "hello" })
            .OnAuthenticate(static request => new { Notes = Read(request, request.Player) })
            .OnMessage(static request => Add(request, request.Player, request.Body<Note>().Text));
        service.Every(
            TimeSpan.FromHours(1),
            "tick",
            static work => work.Db.Execute($"INSERT INTO ticks VALUES ({work.Now})"),
            catchUpLimit: 5
        );
        service.Every(TimeSpan.FromHours(1), "broken", static _ => throw new InvalidOperationException("A job that fails stops no other."));
    }

    private static List<string> Read(ServiceContext context, string owner) =>
        context.Db.Query<string>($"SELECT text FROM notes WHERE owner = {owner}");

    private static void Add(ServiceContext context, string owner, string text)
    {
        context.Db.Execute($"INSERT INTO notes VALUES ({owner}, {text})");
        // Row and push both come before the refusal, so tests can see whether the server takes
        // them back.
        context.Push(owner, "notes", new Note(text));
        if (text == "forbidden")
            throw new RefusalException(ForbiddenWord, "Not this word.");
    }

    internal sealed record Note(string Text);
}
