using Engine.Rendering.Materials;

namespace Engine.Rendering;

/// <summary>Draws a world into textures when asked, outside the usual frame.</summary>
public interface IPictureDevice
{
    /// <summary>The graphics card's name as its driver gives it.</summary>
    string CardName { get; }

    /// <summary>True for software rendering.</summary>
    bool IsSoftware { get; }

    /// <summary>Draws what the camera sees; into a cube texture everything around it, as light without effects. False when that failed.</summary>
    bool Render(Camera camera, RenderTexture target);

    /// <summary>Frees what a large load has left behind. It stalls for a moment, so call it while the scene is covered.</summary>
    void ReleaseUnusedMemory();

    /// <summary>Reads a drawn texture back.</summary>
    TexturePixels Read(RenderTexture texture);
}
