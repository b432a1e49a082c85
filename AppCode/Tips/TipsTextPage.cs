/*
 * Turns a title and a text into the element tree of a tip dialog's page: a root entry with two
 * children, whose settings are passed on as JSON.
 */
using Engine.Json;
using Lattix.Util.Json;

namespace PDLX.Tips;

/// <summary>A page of a tip dialog that has only a title and a text.</summary>
public readonly record struct TipsTextPage(string? Title, string? Body)
{
    /// <summary>
    /// A null title or body becomes an empty string, so both children exist in every case, the
    /// title first.
    /// </summary>
    internal TipsContentEntry BuildTitleBodyTipRoot(string rootId) =>
        new()
        {
            ID = rootId,
            Children =
            [
                Element(TipsContentEntryType.Title, new JsonMap { ["Text"] = Title ?? "" }),
                Element(
                    TipsContentEntryType.Text,
                    new JsonMap
                    {
                        ["Text"] = Body ?? "",
                        ["TextAlignment"] = "Center",
                        ["EnableVertexGradient"] = false,
                    }
                ),
            ],
        };

    private static TipsContentEntry Element(TipsContentEntryType type, JsonMap configuration) =>
        new() { Type = type, Configuration = configuration.ToJson() };
}
