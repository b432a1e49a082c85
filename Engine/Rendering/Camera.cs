using Engine.Rendering.Materials;

namespace Engine.Rendering;

/// <summary>What a camera fills the background with.</summary>
public enum CameraClear
{
    Skybox,
    SolidColor,
}

/// <summary>Sees the world along its object's forward direction.</summary>
public sealed class Camera : Component
{
    [Serialized]
    private float depth;

    /// <summary>The vertical field of view, in degrees.</summary>
    public float FieldOfView { get; set; } = 46f;

    public float NearClip { get; set; } = 0.1f;

    public float FarClip { get; set; } = 1500f;

    public CameraClear Clear { get; set; }

    /// <summary>A clear one leaves what was not drawn transparent in the <see cref="Target"/>.</summary>
    public Color BackgroundColor { get; set; } = Color.Black;

    /// <summary>One bit for each layer that the camera sees.</summary>
    public uint LayerMask { get; set; } = uint.MaxValue;

    /// <summary>The velocity in metres per second, as reported by whatever moves the camera.</summary>
    [NotSerialized]
    public Vector3 Velocity { get; set; }

    /// <summary>The texture to render into; null renders to the window.</summary>
    public RenderTexture? Target { get; set; }

    /// <summary>Whether the picture gets the effects of the scene's volumes.</summary>
    public bool HasEffects { get; set; } = true;

    /// <summary>The drawing order; cameras with a higher depth are drawn on top.</summary>
    public float Depth
    {
        get => depth;
        set
        {
            depth = value;
            if (IsActiveAndEnabled)
                Sort();
        }
    }

    public float Aspect
    {
        get
        {
            if (Target is { } target)
                return target.Width / (float)target.Height;

            var screen = World.Platform.Screen;
            return screen.Width / (float)Math.Max(1, screen.Height);
        }
    }

    /// <summary>The transform from world space to camera space: x right, y up, z ahead.</summary>
    public Matrix4x4 View
    {
        get
        {
            var pose = Matrix4x4.CreateFromQuaternion(Transform.Rotation) * Matrix4x4.CreateTranslation(Transform.Position);
            return Matrix4x4.Invert(pose, out var view) ? view : Matrix4x4.Identity;
        }
    }

    /// <summary>The transform from camera space to clip space: -1 to 1 from left to right, bottom to top and near to far.</summary>
    public Matrix4x4 Projection => ProjectionFor(Aspect);

    public Matrix4x4 ProjectionFor(float aspect)
    {
        var scale = 1f / MathF.Tan(FieldOfView * MathF.PI / 360f);
        var range = FarClip - NearClip;
        return new Matrix4x4(
            scale / aspect,
            0f,
            0f,
            0f,
            0f,
            scale,
            0f,
            0f,
            0f,
            0f,
            (FarClip + NearClip) / range,
            1f,
            0f,
            0f,
            -2f * FarClip * NearClip / range,
            0f
        );
    }

    public bool Sees(int layer) => (LayerMask & (1u << layer)) != 0;

    /// <summary>0 to 1 from the lower left corner; z is the distance ahead in metres.</summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        var local = Vector3.Transform(point, View);
        var (width, height) = HalfSizeAt(MathF.Abs(local.Z) < 1e-6f ? 1e-6f : local.Z);
        return new Vector3((local.X / width / 2f) + 0.5f, (local.Y / height / 2f) + 0.5f, local.Z);
    }

    /// <param name="point">0 to 1 from the lower left corner; z is the distance ahead in metres.</param>
    public Vector3 ViewportToWorld(Vector3 point)
    {
        var (width, height) = HalfSizeAt(point.Z);
        var local = new Vector3(((point.X * 2f) - 1f) * width, ((point.Y * 2f) - 1f) * height, point.Z);
        return Vector3.Transform(local, Transform.Rotation) + Transform.Position;
    }

    /// <summary>The ray through a point of the window.</summary>
    /// <param name="point">In window pixels, y up.</param>
    public (Vector3 Origin, Vector3 Direction) ScreenToRay(Vector2 point)
    {
        var screen = World.Platform.Screen;
        var far = ViewportToWorld(new Vector3(point.X / screen.Width, point.Y / screen.Height, 1f));
        return (Transform.Position, Vector3.Normalize(far - Transform.Position));
    }

    /// <summary>The four corners of the view at a distance: lower left, upper left, upper right, lower right, in the world.</summary>
    public void GetCorners(float distance, Span<Vector3> corners)
    {
        corners[0] = ViewportToWorld(new Vector3(0f, 0f, distance));
        corners[1] = ViewportToWorld(new Vector3(0f, 1f, distance));
        corners[2] = ViewportToWorld(new Vector3(1f, 1f, distance));
        corners[3] = ViewportToWorld(new Vector3(1f, 0f, distance));
    }

    /// <summary>The six sides of what the camera sees, facing inwards: left, right, bottom, top, near, far.</summary>
    public void GetPlanes(Span<Plane> planes) => GetPlanes(View * Projection, planes);

    public static void GetPlanes(in Matrix4x4 m, Span<Plane> planes)
    {
        planes[0] = Plane.Normalize(new Plane(m.M14 + m.M11, m.M24 + m.M21, m.M34 + m.M31, m.M44 + m.M41));
        planes[1] = Plane.Normalize(new Plane(m.M14 - m.M11, m.M24 - m.M21, m.M34 - m.M31, m.M44 - m.M41));
        planes[2] = Plane.Normalize(new Plane(m.M14 + m.M12, m.M24 + m.M22, m.M34 + m.M32, m.M44 + m.M42));
        planes[3] = Plane.Normalize(new Plane(m.M14 - m.M12, m.M24 - m.M22, m.M34 - m.M32, m.M44 - m.M42));
        planes[4] = Plane.Normalize(new Plane(m.M14 + m.M13, m.M24 + m.M23, m.M34 + m.M33, m.M44 + m.M43));
        planes[5] = Plane.Normalize(new Plane(m.M14 - m.M13, m.M24 - m.M23, m.M34 - m.M33, m.M44 - m.M43));
    }

    protected internal override void OnEnabled()
    {
        World.Rendering.CameraList.Add(this);
        Sort();
    }

    protected internal override void OnDisabled() => World.Rendering.CameraList.Remove(this);

    private (float Width, float Height) HalfSizeAt(float distance)
    {
        var height = distance * MathF.Tan(FieldOfView * MathF.PI / 360f);
        return (height * Aspect, height);
    }

    private void Sort() => World.Rendering.CameraList.Sort(static (left, right) => left.depth.CompareTo(right.depth));
}
