using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Cars.Parts;

/// <summary>Pipes from which fire and smoke come.</summary>
public static class Exhaust
{
    /// <summary>Open pipes side by side on both flanks, each swept along the same bends.</summary>
    /// <param name="path">Of the foremost pipe on the right.</param>
    /// <param name="count">On each side.</param>
    public static void AddHeaders(CarAssembly car, ReadOnlySpan<Vector3> path, int count, float spacing, float radius, uint color)
    {
        for (var i = 0; i < count; i++)
        {
            var shifted = new Vector3[path.Length];
            for (var point = 0; point < path.Length; point++)
                shifted[point] = path[point] - new Vector3(0f, 0f, i * spacing);
            AddPair(car, shifted, radius, color);
        }
    }

    /// <summary>One open pipe on the right and its twin on the left.</summary>
    public static void AddPair(CarAssembly car, ReadOnlySpan<Vector3> path, float radius, uint color)
    {
        var bent = MeshBuilder.Bend(path, car.Parts.Corners(6, 2));
        var end = new PipeEnd(bent[^1], Vector3.Normalize(bent[^1] - bent[^2]));
        car.Parts.AddMirrored(parts =>
        {
            parts.Color = color;
            parts.Tube(bent, radius, 12);
            parts.Color = Finish.Dark;
            parts.Tube([end.Position - (end.Direction * 0.01f), end.Position + (end.Direction * 0.002f)], radius * 0.84f, 12);
        });
        car.PipeEnds.Add(end);
        car.PipeEnds.Add(new PipeEnd(BodyFaces.Mirror(end.Position), BodyFaces.Mirror(end.Direction)));
    }
}
