/*
 * Joins subject, body and the addresses of the attachments into one text and puts it on the
 * clipboard, at once or after the player agrees in a dialog. The text is built before the dialog
 * opens, so the wait cannot change it.
 */
using Engine.Rendering.Materials;
using Lattix.Util.UI;

namespace Lattix.Sharing;

/// <summary>A desktop has no share sheet, so the text and the addresses of the attachments go to the clipboard.</summary>
public sealed class ClipboardSharingUIInvoker : ISharingUIInvoker
{
    public const string CopyText = "Copy";

    public void ShowShareUI(
        string? body,
        string? subject,
        string? imageURL,
        string[]? filePaths,
        string? mimeType,
        bool chooser,
        string chooserText
    )
    {
        var attachments = string.IsNullOrEmpty(imageURL) ? (filePaths ?? []).Select(static path => $"file://{path}") : [imageURL];
        var text = string.Join('\n', new[] { subject, body }.Concat(attachments).Where(static line => !string.IsNullOrEmpty(line)));
        AsyncUtil.FireAndForget(ShareAsync());

        async Task ShareAsync()
        {
            // Without a chooser nothing is asked; an answer other than "Copy" leaves the clipboard
            // as it was.
            if (
                !chooser
                || await NativeDialog.AskAsync(chooserText, "Copy this to the clipboard, to paste it anywhere?", CopyText, "Cancel")
                    == CopyText
            )
                World.Current.Platform.Clipboard = text;
        }
    }

    public string ConvertImageToShareableFile(Texture image) =>
        throw new NotSupportedException("Images cannot be shared from memory on this platform.");
}
