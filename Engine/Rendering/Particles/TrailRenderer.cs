using System.Runtime.InteropServices;
using Engine.Rendering.Materials;

namespace Engine.Rendering.Particles;

/// <summary>One point of a trail.</summary>
/// <param name="Side">Half the width, sideways.</param>
/// <param name="BornAt">Game time.</param>
/// <param name="IsStart">No band leads here from the point before.</param>
public readonly record struct TrailPoint(Vector3 Position, Vector3 Side, double BornAt, float Distance, bool IsStart);

/// <summary>Draws a flat trail behind its object, such as a skid mark.</summary>
public sealed class TrailRenderer : Component
{
    private readonly List<TrailPoint> points = [];
    private bool wasEmitting;

    /// <summary>Whether new points are added; the existing trail stays.</summary>
    public bool IsEmitting { get; set; } = true;

    public Material? Material { get; set; }

    public Color Color { get; set; } = Color.White;

    public float Width { get; set; } = 0.3f;

    /// <summary>Seconds until the band has faded; 0 keeps it.</summary>
    public float FadeSeconds { get; set; }

    /// <summary>Metres between two points.</summary>
    public float PointDistance { get; set; } = 0.5f;

    /// <summary>The limit beyond which the oldest points are dropped.</summary>
    public int MaxPoints { get; set; } = 1024;

    public ReadOnlySpan<TrailPoint> Points => CollectionsMarshal.AsSpan(points);

    public void Clear()
    {
        points.Clear();
        wasEmitting = false;
    }

    protected internal override void OnEnabled() => World.Rendering.TrailList.Add(this);

    protected internal override void OnDisabled()
    {
        World.Rendering.TrailList.Remove(this);
        wasEmitting = false;
    }

    protected internal override void LateUpdate()
    {
        if (IsEmitting)
            Follow(Transform.Position);
        wasEmitting = IsEmitting;

        if (FadeSeconds > 0f && points.Count > 0 && points[0].BornAt + FadeSeconds < Clock.Time)
            points.RemoveAll(point => point.BornAt + FadeSeconds < Clock.Time);
    }

    private void Follow(Vector3 position)
    {
        // The trail narrows when the object slides sideways, as the track of a roller does.
        var side = Transform.Right * (Width / 2f);
        if (!wasEmitting || points.Count == 0)
        {
            Add(new TrailPoint(position, side, Clock.Time, 0f, IsStart: true));
            return;
        }

        var last = points[^1];
        var length = Vector3.Distance(position, last.Position);
        if (length < PointDistance)
            return;

        Add(new TrailPoint(position, side, Clock.Time, last.Distance + length, IsStart: false));
    }

    private void Add(TrailPoint point)
    {
        if (points.Count >= MaxPoints)
            points.RemoveRange(0, Math.Max(1, MaxPoints / 8));
        points.Add(point);
    }
}
