/*
 * Holds the default wording of the inbox's status line, where unread news show TapToReadNew and
 * read ones TapToReadAgain.
 */
using Engine.Assets;

namespace PDLX.Menu.News;

/// <summary>The status texts of the inbox.</summary>
public sealed class InboxConfiguration : DataAsset
{
    public string TapToClaim { get; set; } = "Tap to claim!";

    public string Claimed { get; set; } = "Claimed!";

    public string TapToReadNew { get; set; } = "Tap to read now!";

    public string TapToReadAgain { get; set; } = "Tap to Read Again!";
}
