/*
 * Turns a car model into a cropped picture with a transparent background, in two stages.
 * Photograph needs the renderer: it builds a temporary studio with lights, car and camera, draws
 * the same view on black and on white, and tears the studio down. Develop works on the two pixel
 * buffers alone, so CarAlbum runs it on a background thread. There CutOut compares the buffers to
 * recover the alpha, and Frame scales the visible part to the final size.
 */
using Engine.Frames;
using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using PDLX.Content.Art.Cars;
using PDLX.Content.Art.Shaders;
using SkiaSharp;

namespace PDLX.Content.Templates.Cars;

/// <summary>Takes pictures of cars for menus, in a studio far away from the running scene. Their background is clear.</summary>
internal static class CarPhotographer
{
    public const int Width = 640;
    public const int Height = 360;

    /// <summary>
    /// Marks the car for the camera: SetLayer assigns this number and the camera's mask holds the
    /// matching bit, so the two must agree.
    /// </summary>
    private const int StudioLayer = 30;
    private const float FieldOfView = 16f;
    private const float Margin = 0.03f;

    private static readonly Vector3 Studio = new(0f, 0f, 4000f);

    /// <summary>From the car to the camera.</summary>
    private static readonly Vector3 Side = Vector3.Normalize(new Vector3(-0.86f, 0.2f, 0.52f));

    /// <summary>
    /// Fog, bloom and vignette stay at zero, since anything that tints the background unevenly
    /// would falsify the alpha that CutOut derives from it.
    /// </summary>
    private static readonly LightPreset Light = new()
    {
        Name = "studio",
        KeyLight = new Vector3(2.3f, 2.2f, 2.05f),
        SkyLight = new Vector3(0.34f, 0.36f, 0.42f),
        GroundLight = new Vector3(0.14f, 0.13f, 0.13f),
        Zenith = new Vector3(0.05f),
        HorizonToSun = new Vector3(0.08f),
        HorizonAway = new Vector3(0.08f),
        FogColor = Vector3.Zero,
        FogDensity = 0f,
        Bloom = 0f,
        Vignette = 0f,
    };

    private static readonly QualityLevel Full = new("photograph")
    {
        SmoothsEdges = true,
        AntiAliasing = 4,
        ShadowDistance = 30f,
        LodBias = 20f,
    };

    /// <summary>For machines that draw without a graphics card.</summary>
    private static readonly QualityLevel Plain = new("plain photograph")
    {
        IsPlain = true,
        HasShadows = false,
        PixelLightCount = 0,
        TextureMipmapLimit = 1,
        LodBias = 20f,
    };

    /// <summary>Photographs the car against black and against white. Call it on the main thread, with a renderer.</summary>
    public static (TexturePixels Dark, TexturePixels Bright) Photograph(World world, CarModel model)
    {
        var studio = world.Scenes.Persistent.Create("Studio");
        studio.Transform.Position = Studio;
        try
        {
            var look = AddLights(studio);
            var car = CarTemplate.Build(model);
            car.SetParent(studio, keepWorldPlacement: false);
            // Build leaves the root shifted back so that the nose is on the line. Resetting it
            // puts the car's own origin on the studio's, which AddCamera relies on when it adds
            // the box's center to the studio's position.
            car.Transform.LocalPosition = Vector3.Zero;
            // Has to follow Build, because it reaches only the children that exist by now.
            SetLayer(car);
            var camera = AddCamera(studio, model.Box);
            TexturePixels? dark = null,
                bright = null;
            world.Rendering.DrawApart(
                look,
                world.Rendering.Quality.Current.IsPlain ? Plain : Full,
                () => (dark, bright) = (Draw(world, camera, Color.Black), Draw(world, camera, Color.White))
            );
            // Both are set inside the callback, so this relies on DrawApart having run it before
            // returning.
            return (dark!, bright!);
        }
        finally
        {
            // Takes car, lights and camera along, even when building or drawing throws, so that no
            // studio is left in the persistent scene.
            studio.DestroyNow();
        }
    }

    /// <summary>The finished picture with a clear background. It takes a while, on any thread.</summary>
    public static SKImage Develop(TexturePixels dark, TexturePixels bright) => Frame(CutOut(dark, bright));

    /// <summary>A key light beside the camera, and bright walls that shine in the lacquer.</summary>
    private static SceneLook AddLights(SceneObject studio)
    {
        var sun = new SceneObject("Key light", studio).AddComponent<Light>();
        sun.Transform.LocalEulerAngles = new Vector3(46f, 150f, 0f);
        var look = new SceneLook
        {
            Sun = sun,
            ReflectionCenter = Studio + Vector3.UnitY,
            LightBoxes =
            [
                new LightBox(Studio + new Vector3(-1.6f, 5f, 1.5f), new Vector2(1.1f, 9f), new Vector3(3.4f)),
                new LightBox(Studio + new Vector3(1.6f, 5f, 1.5f), new Vector2(1.1f, 9f), new Vector3(3f)),
            ],
        };
        look.Apply(Light);

        var walls = new MeshBuilder();
        walls.AddMirrored(static half => half.Box(new Vector3(9f, 2.6f, 1f), new Vector3(0.2f, 1.1f, 16f)));
        walls.Box(new Vector3(0f, 2.4f, 12f), new Vector3(12f, 0.8f, 0.2f));
        new SceneObject("Bright walls", studio).AddComponent(
            new MeshRenderer
            {
                Mesh = walls.Build("bright walls"),
                Materials = [new Material(ShaderFiles.Surface("Bulb")).Set("_EmissionColor", new Color(1.5f, 1.5f, 1.6f))],
                IsStatic = true,
                CastsShadows = false,
            }
        );
        return look;
    }

    private static Camera AddCamera(SceneObject studio, Bounds car)
    {
        var camera = new SceneObject("Camera", studio).AddComponent(
            new Camera
            {
                FieldOfView = FieldOfView,
                Clear = CameraClear.SolidColor,
                LayerMask = 1u << StudioLayer,
                HasEffects = false,
                Target = new RenderTexture("photograph", Width * 2, Height * 2),
            }
        );
        // The angle times pi / 360 is half the field of view in radians. With 16 degrees the whole
        // formula comes to about 3.1 times the box's diagonal, so a diagonal of 5 m puts the
        // camera some 15.5 m away and the clip planes at about 7.8 m and 31 m. Frame crops
        // afterwards, so the distance only has to keep the car within view.
        var distance = car.Size.Length() * 0.62f / MathF.Tan(FieldOfView * MathF.PI / 360f) * Height / Width * 1.25f;
        (camera.NearClip, camera.FarClip) = (distance * 0.5f, distance * 2f);
        camera.Transform.Position = Studio + car.Center + (Side * distance);
        camera.Transform.LookAt(Studio + car.Center + new Vector3(0f, 0.12f, 0f));
        return camera;
    }

    private static TexturePixels Draw(World world, Camera camera, Color background)
    {
        // Both pictures share one target, so each is read back before the next is drawn over it.
        // Nothing but the background may change between them.
        camera.BackgroundColor = background;
        world.Rendering.Device!.Render(camera, camera.Target!);
        return world.Rendering.Device.Read(camera.Target!);
    }

    /// <summary>Derives the alpha from the difference between the pictures on black and on white.</summary>
    private static SKImage CutOut(TexturePixels dark, TexturePixels bright)
    {
        var bytes = new byte[dark.Bytes.Length];
        // White as it was really rendered, taken from the green of the first pixel. That corner
        // must therefore show bare background.
        var background = (float)bright.Bytes[1];
        for (var i = 0; i < bytes.Length; i += 4)
        {
            // A solid pixel looks the same on both backgrounds, a clear one differs by the full
            // background. With a background of 200, a green of 50 on black and 150 on white gives
            // 1 - 100 / 200 = 0.5, stored as 127.
            var alpha = Math.Clamp(1f - ((bright.Bytes[i + 1] - dark.Bytes[i + 1]) / background), 0f, 1f);
            // The picture on black already holds colors multiplied by alpha. The cap keeps them
            // from exceeding the alpha, as premultiplied pixels require.
            for (var part = 0; part < 3; part++)
                bytes[i + part] = (byte)Math.Min(dark.Bytes[i + part], alpha * 255f);
            bytes[i + 3] = (byte)(alpha * 255f);
        }

        return SKImage.FromPixelCopy(new SKImageInfo(dark.Width, dark.Height, SKColorType.Rgba8888, SKAlphaType.Premul), bytes);
    }

    /// <summary>Fits what is seen of the car into the picture.</summary>
    private static SKImage Frame(SKImage photograph)
    {
        // Takes ownership of the photograph and disposes of it once the smaller copy is drawn.
        using (photograph)
        using (var pixels = photograph.PeekPixels())
        {
            var seen = FindSeen(pixels);
            // The tighter direction decides, which keeps the proportions. A car seen as 1000 by
            // 400 pixels allows 601.6 / 1000 across and 338.4 / 400 down, so it is scaled by
            // 0.6016 and centered at about 602 by 241.
            var scale = Math.Min(Width * (1f - (2f * Margin)) / seen.Width, Height * (1f - (2f * Margin)) / seen.Height);
            var (width, height) = (seen.Width * scale, seen.Height * scale);
            using var surface = SKSurface.Create(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
            surface.Canvas.DrawImage(
                photograph,
                seen,
                SKRect.Create((Width - width) / 2f, (Height - height) / 2f, width, height),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
            );
            return surface.Snapshot();
        }
    }

    private static SKRect FindSeen(SKPixmap pixels)
    {
        var (left, top, right, bottom) = (pixels.Width, pixels.Height, 0, 0);
        var bytes = pixels.GetPixelSpan();
        for (var y = 0; y < pixels.Height; y++)
        {
            for (var x = 0; x < pixels.Width; x++)
            {
                // The fourth byte is the alpha. Fainter pixels, below about a tenth, do not widen
                // the crop.
                if (bytes[(((y * pixels.Width) + x) * 4) + 3] > 24)
                    (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x), Math.Max(bottom, y));
            }
        }

        // The largest indices are inclusive while a rectangle's far edges are not: columns 100 to
        // 1099 make a width of 1000.
        return new SKRect(left, top, right + 1, bottom + 1);
    }

    private static void SetLayer(SceneObject root)
    {
        root.Layer = StudioLayer;
        foreach (var child in root.Children)
            SetLayer(child);
    }
}
