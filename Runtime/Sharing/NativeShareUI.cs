using Engine.Rendering.Materials;

namespace Lattix.Sharing;

/// <summary>Lets the player share a text with an image or with files.</summary>
public static class NativeShareUI
{
    /// <inheritdoc cref="ISharingUIInvoker.ShowShareUI"/>
    public static void ShowShareUI(
        string? body,
        string? subject,
        string? imageURL = null,
        string[]? filePaths = null,
        string? mimeType = null,
        bool chooser = true,
        string chooserText = "Share"
    ) => SharingNativeFactory.GetSharingUIInvoker().ShowShareUI(body, subject, imageURL, filePaths, mimeType, chooser, chooserText);

    /// <inheritdoc cref="ISharingUIInvoker.ConvertImageToShareableFile"/>
    public static string ConvertImageToFile(Texture image) => SharingNativeFactory.GetSharingUIInvoker().ConvertImageToShareableFile(image);
}
