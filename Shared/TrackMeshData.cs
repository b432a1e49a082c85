/*
 * Collects the geometry of a strip in lists and hands it to a mesh at the end. The caller sets the
 * sizes, calls Add for each cross-section in order along the strip, then Fill. Each section
 * appends the same number of vertices in the same order, so the faces between two sections follow
 * from fixed offsets. Vertices and texture coordinates must grow together, because Fill reads both
 * by one index.
 */
using Engine.Rendering.Meshes;

namespace PDLX.Shared;

/// <summary>
/// The vertices and triangles of a strip, built one cross-section at a time. Each section adds four vertices for the deck and four for each
/// wall.
/// </summary>
public sealed class TrackMeshData
{
    private const int CornersOfPart = 4;

    // The deck's corners within a section.
    private const int TopRight = 0;
    /// <summary>
    /// These numbers must match the order in which Add appends the corners.
    /// </summary>
    private const int TopLeft = 1;
    private const int BottomLeft = 2;
    private const int BottomRight = 3;

    // A wall's corners within its four.
    private const int OuterBottom = 0;
    /// <summary>
    /// These match the order in AddWall. There is no inner bottom corner: the inner face starts at
    /// the deck's own edge.
    /// </summary>
    private const int OuterDeck = 1;
    private const int InnerTop = 2;
    private const int OuterTop = 3;

    /// <summary>
    /// Null until the first section, which therefore adds no distance.
    /// </summary>
    private Vector3? lastPosition;
    private float distance;

    public required float Width { get; init; }

    public required float Thickness { get; init; }

    public required bool HasLeftWall { get; init; }

    public required bool HasRightWall { get; init; }

    public required bool HasUvs { get; init; }

    public required bool IsForCollider { get; init; }

    public required float WallHeight { get; init; }

    public required float WallThickness { get; init; }

    public List<Vector3> Vertices { get; } = [];

    public List<Vector2> Uvs { get; } = [];

    public List<int> TrackTriangles { get; } = [];

    public List<int> WallTriangles { get; } = [];

    /// <summary>
    /// Vertices per section: 4 without walls, 8 with one and 12 with both.
    /// </summary>
    private int Stride => CornersOfPart * (1 + (HasLeftWall ? 1 : 0) + (HasRightWall ? 1 : 0));

    /// <summary>Adds the next cross-section and joins it to the last one.</summary>
    public void Add(Vector3 position, Vector3 tangent, Vector3 up)
    {
        // The given up need not be perpendicular to the tangent; the second cross product
        // straightens it. The tangent must not be zero or parallel to up, or the normalised
        // vectors become NaN.
        var forward = Vector3.Normalize(tangent);
        var right = Vector3.Normalize(Vector3.Cross(up, forward));
        up = Vector3.Normalize(Vector3.Cross(forward, right));
        distance += lastPosition is { } last ? Vector3.Distance(last, position) : 0f;
        lastPosition = position;

        var section = Vertices.Count;
        var (side, half) = (right * (Width / 2f), up * (Thickness / 2f));
        Vertices.AddRange([position + side + half, position - side + half, position - side - half, position + side - half]);
        // The second coordinate runs across the deck, from 0 on the left to 1 on the right, on
        // both top and bottom.
        AddUvs(1f, 0f, 0f, 1f);
        // The left wall comes first, so it begins at offset 4, and the right wall takes the last
        // four vertices: offset 8 with both walls, 4 with the right one alone.
        if (HasLeftWall)
            AddWall(Vertices[section + BottomLeft], Vertices[section + TopLeft], -right, up);
        if (HasRightWall)
            AddWall(Vertices[section + BottomRight], Vertices[section + TopRight], right, up);
        if (section > 0)
            Join(section - Stride, section);
    }

    /// <param name="hasOwnWalls">Walls become a part of the mesh with a material of their own.</param>
    public void Fill(Mesh mesh, bool hasOwnWalls)
    {
        var vertices = new MeshVertex[Vertices.Count];
        // The upward normal only fills the field until the normals are recalculated from the
        // triangles below.
        for (var i = 0; i < vertices.Length; i++)
            vertices[i] = new MeshVertex(Vertices[i], Vector3.UnitY, Uvs[i]);

        // Deck indices come first, so the walls' part starts at the deck's count. Without wall
        // triangles the mesh stays in one part, even if separate walls were asked for.
        int[] indices = [.. TrackTriangles, .. WallTriangles];
        if (hasOwnWalls && WallTriangles.Count > 0)
            mesh.Set(vertices, indices, new SubMesh(0, TrackTriangles.Count), new SubMesh(TrackTriangles.Count, WallTriangles.Count));
        else
            mesh.Set(vertices, indices);
        mesh.RecalculateNormals();
    }

    private void AddWall(Vector3 bottom, Vector3 top, Vector3 outwards, Vector3 up)
    {
        var (aside, rise) = (outwards * WallThickness, up * WallHeight);
        Vertices.AddRange([bottom + aside, top + aside, top + rise, top + aside + rise]);
        AddUvs(0f, 1f, 0f, 1f);
    }

    private void AddUvs(float first, float second, float third, float fourth)
    {
        // Dividing by the width gives both directions the same scale: 25 metres along a deck 10
        // wide is 2.5. A width near zero would make the quotient explode, so it yields 0.
        var u = HasUvs && Width > 0.001f ? distance / Width : 0f;
        // Zeros are added even without texture coordinates, to keep one entry per vertex.
        Uvs.AddRange(HasUvs ? [new(u, first), new(u, second), new(u, third), new(u, fourth)] : [default, default, default, default]);
    }

    /// <summary>Spans all faces between two neighbouring cross-sections.</summary>
    private void Join(int before, int now)
    {
        // Without walls, sections at 0 and 4 give the corners 1, 5, 4, 0 and so the triangles
        // 1-5-4 and 1-4-0.
        Span(TrackTriangles, before + TopLeft, now + TopLeft, now + TopRight, before + TopRight);
        if (!IsForCollider)
            Span(TrackTriangles, before + BottomLeft, now + BottomLeft, now + BottomRight, before + BottomRight);

        // A wall takes the place of the deck's side face, which is otherwise built unless the mesh
        // is for a collider.
        if (HasLeftWall)
            JoinLeftWall(before, now, CornersOfPart);
        else if (!IsForCollider)
            Span(TrackTriangles, before + TopLeft, before + BottomLeft, now + BottomLeft, now + TopLeft);

        if (HasRightWall)
            JoinRightWall(before, now, Stride - CornersOfPart);
        else if (!IsForCollider)
            Span(TrackTriangles, before + BottomRight, before + TopRight, now + TopRight, now + BottomRight);
    }

    private void JoinLeftWall(int before, int now, int wall)
    {
        var (wallBefore, wallNow) = (before + wall, now + wall);
        Span(WallTriangles, before + TopLeft, wallBefore + InnerTop, wallNow + InnerTop, now + TopLeft);
        Span(WallTriangles, wallBefore + InnerTop, wallBefore + OuterTop, wallNow + OuterTop, wallNow + InnerTop);
        if (!IsForCollider)
            Span(WallTriangles, wallBefore + OuterBottom, wallBefore + OuterDeck, wallNow + OuterDeck, wallNow + OuterBottom);
    }

    private void JoinRightWall(int before, int now, int wall)
    {
        var (wallBefore, wallNow) = (before + wall, now + wall);
        // Corners run the opposite way to those of the left wall, because a mirrored quad in the
        // same order would turn its back to the strip.
        Span(WallTriangles, before + TopRight, now + TopRight, wallNow + InnerTop, wallBefore + InnerTop);
        Span(WallTriangles, wallBefore + InnerTop, wallNow + InnerTop, wallNow + OuterTop, wallBefore + OuterTop);
        if (!IsForCollider)
            Span(WallTriangles, wallBefore + OuterBottom, wallNow + OuterBottom, wallNow + OuterDeck, wallBefore + OuterDeck);
    }

    /// <summary>Adds a quad whose corners are clockwise when seen from the front.</summary>
    private static void Span(List<int> triangles, int a, int b, int c, int d) => triangles.AddRange([a, b, c, a, c, d]);
}
