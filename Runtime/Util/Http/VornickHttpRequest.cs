using System.Globalization;
using System.Text;

namespace Lattix.Util.Http;

/// <summary>A request to one of the game's services.</summary>
public abstract class VornickHttpRequest
{
    private readonly List<string> parameters = [];
    private readonly HashSet<string> privateParameters = [];

    public abstract string Method { get; }

    /// <summary>The address without its query.</summary>
    public required string BaseUrl { get; init; }

    public string ContentType { get; init; } = "application/json";

    public string Accept { get; init; } = "application/json";

    public bool AutomaticallyGzipContent { get; init; }

    /// <summary>A longer answer is a failure, so that reading it does not hold up the game.</summary>
    public int MaxAnswerBytes { get; set; } = int.MaxValue;

    public virtual string? GetBody() => null;

    /// <summary>The body as it is sent.</summary>
    public virtual byte[]? GetBodyBytes() => GetBody() is { } body ? Encoding.UTF8.GetBytes(body) : null;

    /// <summary>Neither name nor value is escaped here.</summary>
    public void AddParameter(string name, string value) => parameters.Add($"{name}={value}");

    /// <summary>Escapes the value, and leaves the parameter out when the value is blank.</summary>
    public void AddFilledParameter(string name, string? value)
    {
        if (!string.IsNullOrWhiteSpace(value))
            AddParameter(name, Uri.EscapeDataString(value));
    }

    public void AddParameter(string name, long value) => AddParameter(name, value.ToString(CultureInfo.InvariantCulture));

    public void AddParameter(string name, float value) => AddParameter(name, value.ToString(CultureInfo.InvariantCulture));

    /// <summary>Adds personal data: the value is escaped, and <see cref="Mask"/> keeps it out of logs.</summary>
    public void AddPrivateParameter(string name, string value)
    {
        AddParameter(name, Uri.EscapeDataString(value));
        privateParameters.Add(parameters[^1]);
    }

    /// <summary>Hides the values of the private parameters in a text that quotes this request's address.</summary>
    public string Mask(string text) =>
        privateParameters.Aggregate(text, static (masked, parameter) => masked.Replace(parameter, $"{parameter.Split('=')[0]}=***"));

    /// <summary>In ascending order, as the services expect them in a signature.</summary>
    public string GetParametersString() => string.Join('&', parameters.Order(StringComparer.InvariantCulture));

    public string GetRequestURL() => parameters.Count > 0 ? $"{BaseUrl}?{GetParametersString()}" : BaseUrl;

    public override string ToString() => $"{Method} {BaseUrl}";
}

public sealed class VornickGetRequest : VornickHttpRequest
{
    public override string Method => "GET";
}

/// <summary>A request with a body.</summary>
public abstract class VornickBodyRequest : VornickHttpRequest
{
    public string? Body { get; set; }

    public override string? GetBody() => Body;
}

public sealed class VornickPostRequest : VornickBodyRequest
{
    public override string Method => "POST";

    /// <summary>Stands in for <see cref="VornickBodyRequest.Body"/> where the content is no text.</summary>
    public byte[]? BinaryBody { get; init; }

    public override byte[]? GetBodyBytes() => BinaryBody ?? base.GetBodyBytes();
}

public sealed class VornickPutRequest : VornickBodyRequest
{
    public override string Method => "PUT";
}

public sealed class VornickDeleteRequest : VornickBodyRequest
{
    public override string Method => "DELETE";
}
