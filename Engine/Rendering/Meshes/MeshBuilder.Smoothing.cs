using System.Runtime.InteropServices;

namespace Engine.Rendering.Meshes;

public sealed partial class MeshBuilder
{
    /// <summary>Points closer than this are the same corner, in metres.</summary>
    private const float SamePoint = 2e-4f;

    /// <summary>
    /// Makes the triangles added since an index shine as one smooth surface: at each corner the faces that lie within an angle of each other share
    /// their normal, sharper edges stay.
    /// </summary>
    /// <param name="firstTriangle">The <see cref="TriangleCount"/> from before the surface was added.</param>
    public void Smooth(int firstTriangle, float degrees)
    {
        var start = firstTriangle * 3;
        var count = indices.Count - start;
        var faces = new Vector3[count / 3];
        var nextAtPoint = new int[count];
        var points = new Dictionary<(int, int, int), int>(count / 4);
        for (var corner = 0; corner < count; corner++)
        {
            if (corner % 3 == 0)
                faces[corner / 3] = Face(start + corner);

            ref var head = ref CollectionsMarshal.GetValueRefOrAddDefault(points, Key(start + corner), out var isKnown);
            nextAtPoint[corner] = isKnown ? head : -1;
            head = corner;
        }

        var limit = MathF.Cos(degrees * MathF.PI / 180f);
        var made = new Dictionary<MeshVertex, int>(count / 4);
        for (var corner = 0; corner < count; corner++)
        {
            var own = faces[corner / 3];
            var ownDirection = SafeNormalize(own);
            var sum = Vector3.Zero;
            for (var other = points[Key(start + corner)]; other >= 0; other = nextAtPoint[other])
            {
                var face = faces[other / 3];
                if (Vector3.Dot(ownDirection, SafeNormalize(face)) >= limit)
                    sum += face;
            }

            // Rounded, so that nearly equal positions get the same key.
            var normal = SafeNormalize(sum.LengthSquared() > 0f ? sum : own);
            normal = new Vector3(MathF.Round(normal.X, 3), MathF.Round(normal.Y, 3), MathF.Round(normal.Z, 3));
            var vertex = vertices[indices[start + corner]] with { Normal = normal };
            ref var place = ref CollectionsMarshal.GetValueRefOrAddDefault(made, vertex, out var isMade);
            if (!isMade)
            {
                place = vertices.Count;
                vertices.Add(vertex);
            }

            indices[start + corner] = place;
        }
    }

    /// <summary>Drops points that no triangle uses.</summary>
    private void DropUnused()
    {
        var places = new int[vertices.Count];
        Array.Fill(places, -1);
        var kept = new List<MeshVertex>(vertices.Count);
        for (var i = 0; i < indices.Count; i++)
        {
            ref var place = ref places[indices[i]];
            if (place < 0)
            {
                place = kept.Count;
                kept.Add(vertices[indices[i]]);
            }

            indices[i] = place;
        }

        vertices.Clear();
        vertices.AddRange(kept);
    }

    private (int, int, int) Key(int index)
    {
        var position = vertices[indices[index]].Position / SamePoint;
        return ((int)MathF.Round(position.X), (int)MathF.Round(position.Y), (int)MathF.Round(position.Z));
    }

    /// <summary>Its length is twice the triangle's area, so large faces count more.</summary>
    private Vector3 Face(int index)
    {
        var (a, b, c) = (vertices[indices[index]].Position, vertices[indices[index + 1]].Position, vertices[indices[index + 2]].Position);
        return Vector3.Cross(b - a, c - a);
    }

    private static Vector3 SafeNormalize(Vector3 vector) => vector.LengthSquared() > 1e-18f ? Vector3.Normalize(vector) : Vector3.UnitY;
}
