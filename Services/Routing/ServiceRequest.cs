using System.Globalization;
using System.Text;
using Microsoft.AspNetCore.Routing;

namespace PDLX.Server.Routing;

/// <summary>An HTTP request inside its transaction. Input that is missing or malformed is refused with status 400.</summary>
public sealed class ServiceRequest : ServiceContext
{
    private const int MaxListLength = 100;

    private readonly byte[] body;
    private readonly string? player;

    internal ServiceRequest(ServiceContext transaction, HttpContext http, byte[] body, string? player)
        : base(transaction)
    {
        Http = http;
        this.body = body;
        this.player = player;
    }

    /// <summary>The user id of the verified token. A route that allows anonymous callers has none.</summary>
    public string Player => player ?? throw new InvalidOperationException("This route checks no token.");

    public HttpContext Http { get; }

    public string BodyText => Encoding.UTF8.GetString(body);

    public IFormCollection Form =>
        Http.Request.HasFormContentType ? Http.Request.Form : throw RefusalException.Invalid("The body is no form.");

    /// <inheritdoc cref="ServiceJson.ReadInput{T}(ReadOnlySpan{byte})"/>
    public T Body<T>() => ServiceJson.ReadInput<T>(body);

    /// <summary>The value of a "{name}" segment of the endpoint.</summary>
    public string Route(string name) => (string)Http.GetRouteValue(name)!;

    /// <summary>Null when the header is missing or empty.</summary>
    public string? Header(string name) => Http.Request.Headers[name] is [{ Length: > 0 } value, ..] ? value : null;

    public string Query(string name) => OptionalQuery(name) ?? throw RefusalException.Invalid($"The parameter '{name}' is missing.");

    public T Query<T>(string name)
        where T : struct, IParsable<T> => Parse<T>(name, Query(name));

    /// <summary>Null when the parameter is missing or empty.</summary>
    public string? OptionalQuery(string name) => Http.Request.Query[name] is [{ Length: > 0 } value, ..] ? value : null;

    public T? OptionalQuery<T>(string name)
        where T : struct, IParsable<T> => OptionalQuery(name) is { } text ? Parse<T>(name, text) : null;

    /// <summary>The different entries of a parameter that is a list, separated by commas; none when it is missing.</summary>
    public string[] QueryList(string name) => OptionalQuery(name)?.Split(',').Distinct().Take(MaxListLength).ToArray() ?? [];

    private static T Parse<T>(string name, string text)
        where T : struct, IParsable<T>
    {
        if (!T.TryParse(text, CultureInfo.InvariantCulture, out var value) || value is double.NaN or float.NaN)
            throw RefusalException.Invalid($"The parameter '{name}' is not a valid {typeof(T).Name}.");

        return value is DateTime { Kind: DateTimeKind.Local } date ? (T)(object)date.ToUniversalTime() : value;
    }
}
