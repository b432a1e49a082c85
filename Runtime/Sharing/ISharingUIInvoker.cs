using Engine.Rendering.Materials;

namespace Lattix.Sharing;

/// <summary>One platform's share sheet.</summary>
public interface ISharingUIInvoker
{
    /// <param name="imageURL">When given, <paramref name="filePaths"/> is ignored.</param>
    /// <param name="mimeType">Null for plain text.</param>
    /// <param name="chooser">Lets the player choose where it goes, under the title <paramref name="chooserText"/>.</param>
    void ShowShareUI(
        string? body,
        string? subject,
        string? imageURL,
        string[]? filePaths,
        string? mimeType,
        bool chooser,
        string chooserText
    );

    /// <returns>The path of the file.</returns>
    /// <exception cref="NotSupportedException">The platform cannot share images from memory.</exception>
    string ConvertImageToShareableFile(Texture image);
}
