/*
 * Parses the whole XML document in the constructor and turns the first element inside plist into
 * plain values. ReadObject picks the conversion by element name and calls itself for arrays and,
 * through ReadDict, for maps. Namespaces are ignored, and an unknown element name raises a
 * FormatException.
 */
using System.Runtime.CompilerServices;
using System.Xml;
using System.Xml.Linq;
using Engine.Json;

namespace Lattix.Util.Json;

/// <summary>Reads property lists in their XML form.</summary>
public sealed class XmlPropertyList
{
    /// <summary>
    /// A DOCTYPE is skipped; under the default setting the reader would throw on it.
    /// </summary>
    private static readonly XmlReaderSettings Settings = new() { IgnoreWhitespace = true, DtdProcessing = DtdProcessing.Ignore };

    public XmlPropertyList(Stream stream)
    {
        using var reader = XmlReader.Create(stream, Settings);
        var list =
            XDocument.Load(reader).Descendants().FirstOrDefault(element => element.Name.LocalName == "plist")
            ?? throw new FormatException("The document has no plist element.");
        Root = list.Elements().FirstOrDefault() is { } root ? ReadObject(root) : null;
    }

    /// <summary>Null for an empty list.</summary>
    public object? Root { get; }

    /// <summary>
    /// Whole numbers come back as int, unlike the long of the binary form, and one beyond that
    /// range throws.
    /// </summary>
    private static object ReadObject(XElement element)
    {
        RuntimeHelpers.EnsureSufficientExecutionStack();
        return element.Name.LocalName switch
        {
            "dict" => ReadDict(element),
            "array" => element.Elements().Select(object? (item) => ReadObject(item)).ToList(),
            "string" => element.Value,
            "integer" => (int)element,
            "real" => (double)element,
            "date" => (DateTime)element,
            "data" => Convert.FromBase64String(element.Value),
            "true" => true,
            "false" => false,
            var name => throw new FormatException($"Unknown type {name}"),
        };
    }

    private static JsonMap ReadDict(XElement element)
    {
        var map = new JsonMap();
        // An odd number of elements leaves a last chunk of one, which fails the pattern below. A
        // repeated key keeps its last value.
        foreach (var pair in element.Elements().Chunk(2))
        {
            if (pair is not [{ Name.LocalName: "key" } key, var value])
                throw new FormatException("A dict must hold a key before each value.");
            map[key.Value] = ReadObject(value);
        }

        return map;
    }
}
