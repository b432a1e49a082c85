using Engine.Rendering.Materials;
using SDL;
using Silk.NET.OpenGL;

namespace PDLX.Desktop.Rendering.Device;

/// <summary>Access to the graphics driver, for the window's thread only.</summary>
internal static class Gpu
{
    private static readonly string[] SoftwareNames = ["llvmpipe", "softpipe", "swiftshader", "software", "basic render"];
    private static GL? gl;

    public static GL Gl => gl ?? throw new InvalidOperationException("There is no window to draw in yet.");

    /// <summary>The processor draws, because there is no graphics card or no driver for it.</summary>
    public static bool IsSoftware { get; private set; }

    /// <summary>The graphics card's name as its driver gives it.</summary>
    public static string Name { get; private set; } = "";

    /// <summary>Counts the windows; what was made for an earlier one is lost.</summary>
    public static int WindowNumber { get; private set; }

    /// <summary>Call once after each window has been opened.</summary>
    public static void Connect()
    {
        gl ??= GL.GetApi(static name => SDL3.SDL_GL_GetProcAddress(name));
        WindowNumber++;
        Name = gl.GetStringS(StringName.Renderer) ?? "";
        IsSoftware = SoftwareNames.Any(name => Name.Contains(name, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>Reads what has been drawn where drawing goes now.</summary>
    public static TexturePixels ReadPixels(int width, int height)
    {
        var bytes = new byte[width * height * 4];
        Gl.ReadPixels<byte>(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, bytes);
        return new TexturePixels(width, height, bytes).Flipped();
    }
}
