namespace Engine.Rendering.Materials;

/// <summary>A texture that a camera draws into.</summary>
public sealed class RenderTexture(string name, int width, int height) : Texture(name, width, height)
{
    /// <summary>
    /// Six square pictures of the given size, looking along x, -x and y, above them -y, z and -z. The sky shader "CubeSky" shows them.
    /// </summary>
    public bool IsCube { get; init; }

    /// <summary>Holds light brighter than white.</summary>
    public bool IsHdr { get; init; }
}
