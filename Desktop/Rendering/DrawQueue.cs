/*
 * Turns the visible things of a world into sorted draw calls. Collect empties the queue and
 * refills it for one pass, leaving out what is unwanted or out of view and choosing between full
 * and reduced meshes; further items, such as quads, can follow through Add. Draw sorts by the keys
 * that Add built and switches programs and blending only on a change. It can run several times on
 * the same items with different queue ranges. DrawMotion is for items collected for the Motion
 * pass and also updates each renderer's last placement.
 */
using Engine.Rendering;
using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using PDLX.Desktop.Rendering.Device;
using Silk.NET.OpenGL;
using Shader = Engine.Rendering.Materials.Shader;

namespace PDLX.Desktop.Rendering;

/// <summary>
/// Steers only what Collect takes and which mesh it picks; how items are shaded comes from the
/// SurfaceVariant given to Draw.
/// </summary>
internal enum DrawPass
{
    /// <summary>What the camera sees.</summary>
    Picture,

    /// <summary>What the ground mirrors.</summary>
    GroundMirror,

    /// <summary>Surfaces that throw shadows.</summary>
    Shadow,

    /// <summary>What never moves, for the picture that shiny things reflect.</summary>
    Surroundings,

    /// <summary>The motion vectors of moving objects.</summary>
    Motion,
}

/// <summary>Collects, sorts and draws the items of a render pass. Its lists are reused, so a frame does not allocate.</summary>
internal sealed class DrawQueue(SurfacePrograms programs, TextureTable textures, QuadBuffer quads)
{
    /// <summary>A full mesh serves up to this many times its size away.</summary>
    private const float FullMeshDistance = 7f;

    private readonly Plane[] planes = new Plane[6];
    /// <summary>
    /// The first count entries of these three arrays belong together. Sorting moves keys and order
    /// in step, while items stay put and are reached through order.
    /// </summary>
    private DrawItem[] items = new DrawItem[256];
    private ulong[] keys = new ulong[256];
    private int[] order = new int[256];
    private int count;

    /// <summary>For a picture that is laid over another one later: its alpha tells how much it covers.</summary>
    public bool CollectsAlpha { get; init; }

    public void Collect(RenderWorld world, in Matrix4x4 viewProjection, Vector3 eye, DrawPass pass, uint layers = uint.MaxValue)
    {
        // Items added earlier are dropped here, so extra ones must be added after Collect.
        count = 0;
        Camera.GetPlanes(viewProjection, planes);
        var quality = world.Quality.Current;
        foreach (var renderer in world.Meshes)
        {
            // A renderer without materials has to be skipped, because AddParts would index its
            // last material at -1. Layer 3 passes when bit 3 of the mask, value 8, is set.
            if (
                renderer.Mesh is not { } mesh
                || renderer.Materials.Length == 0
                || !IsWanted(renderer, pass)
                || (layers & (1u << renderer.SceneObject.Layer)) == 0
            )
                continue;

            var matrix = renderer.Transform.LocalToWorld;
            var bounds = mesh.Bounds.Transformed(matrix);
            if (!bounds.IsInside(planes))
                continue;

            // Measured to the nearest point of the bounds, so a large thing counts as near even
            // when its centre is far away.
            var distance = Vector3.Distance(bounds.ClosestPoint(eye), eye);
            // Passes other than Picture take the reduced mesh at any distance.
            if (renderer.ReducedMesh is { } reduced && (pass != DrawPass.Picture || IsReduced(quality, distance, bounds)))
                mesh = reduced;
            AddParts(renderer, mesh, matrix, distance, pass);
        }

        foreach (var many in world.InstancedMeshes)
        {
            // Copies have no renderer to remember a last placement, so the Motion pass leaves them
            // out.
            if (
                (pass == DrawPass.Shadow && !many.CastsShadows)
                || pass == DrawPass.Motion
                || (layers & (1u << many.Layer)) == 0
                || !many.Bounds.IsInside(planes)
            )
                continue;

            var distance = Vector3.Distance(many.Bounds.ClosestPoint(eye), eye);
            var mesh =
                many.ReducedMesh is { } reduced && (pass != DrawPass.Picture || IsReduced(quality, distance, many.Bounds))
                    ? reduced
                    : many.Mesh;
            // The part number is clamped because a reduced mesh may have fewer parts than the full
            // one.
            Add(
                new DrawItem
                {
                    Material = many.Material,
                    Mesh = mesh,
                    Part = mesh.SubMeshes[Math.Min(many.SubMesh, mesh.SubMeshes.Count - 1)],
                    Batch = many.Batch,
                    IsUnshadowed = !many.ReceivesShadows,
                },
                distance
            );
        }
    }

    /// <summary>Adds an item, sorted by distance within its queue.</summary>
    public void Add(in DrawItem item, float distance)
    {
        if (count == items.Length)
        {
            Array.Resize(ref items, count * 2);
            Array.Resize(ref keys, count * 2);
            Array.Resize(ref order, count * 2);
        }

        // Opaque items are drawn front to back, transparent ones back to front.
        var queue = (ulong)Math.Clamp(item.Material.RenderQueue, 0, 4095);
        // Sixteen steps per unit, at most 64000, which stays below the 0xFFFFF that it is
        // subtracted from for transparent items.
        var depth = (ulong)(Math.Min(distance, 4000f) * 16f);
        var isOpaque = item.Material.Shader.Blend == BlendKind.None;
        // Two shaders may share these 12 bits; that costs extra switches but no wrong drawing, as
        // Draw compares the shaders themselves.
        var shader = (ulong)(uint)item.Material.Shader.GetHashCode() & 0xFFF;
        // The queue fills the top 12 bits and so outranks the rest. Opaque depth is cut into bands
        // of 4 units, within which items group by shader: distance 7 falls in band 1, distance 10
        // in band 2. Transparent items keep the full depth, inverted: distance 10 gives 1048575 -
        // 160, distance 5 gives 1048575 - 80, so the farther one sorts first.
        keys[count] = isOpaque ? (queue << 52) | (depth >> 6 << 40) | (shader << 28) : (queue << 52) | ((0xFFFFF - depth) << 28);
        items[count] = item;
        order[count] = count;
        count++;
    }

    /// <summary>
    /// Draws the items whose render queue is at least fromQueue and below toQueue. Items with equal
    /// keys may come out in either order, since the sort isn't stable.
    /// </summary>
    public void Draw(SurfaceVariant variant, int fromQueue = 0, int toQueue = int.MaxValue)
    {
        Array.Sort(keys, order, 0, count);
        SurfaceProgram? current = null;
        Shader? shader = null;
        var last = SurfaceVariant.None;
        var isSharp = false;
        for (var i = 0; i < count; i++)
        {
            ref var item = ref items[order[i]];
            var queue = item.Material.RenderQueue;
            if (queue < fromQueue || queue >= toQueue)
                continue;

            var needed = variant;
            if (item.Batch is not null)
                needed |= SurfaceVariant.Instanced;
            if (item.IsUnshadowed)
                needed &= ~SurfaceVariant.Shadows;
            // The mark only alters blending, so opaque items don't force a switch over it.
            var marksSharp = item.StaysSharp && item.Material.Shader.Blend != BlendKind.None;
            if (current is null || item.Material.Shader != shader || needed != last || marksSharp != isSharp)
            {
                (shader, last, isSharp) = (item.Material.Shader, needed, marksSharp);
                current = programs.Find(shader, needed);
                current.Use();
                Prepare(shader, variant, isSharp);
            }

            current.Apply(item.Material, item.Values, textures);
            current.SetBlurMark(item.StaysSharp ? 0f : 1f);
            Draw(item, current);
        }

        // Leaves no mesh's vertex array bound, where a later index buffer binding would change it.
        Gpu.Gl.BindVertexArray(0);
    }

    public void Clear() => count = 0;

    /// <summary>Whether any item is queued at or after a render queue position.</summary>
    public bool Has(int fromQueue)
    {
        // Looks through all items, so it works before Draw has sorted them.
        for (var i = 0; i < count; i++)
        {
            if (items[i].Material.RenderQueue >= fromQueue)
                return true;
        }

        return false;
    }

    /// <summary>Draws how far each thing moved since the last picture, and remembers where it stands now.</summary>
    /// <param name="knowsPlaces">The last picture did the same; else everything counts as resting.</param>
    public void DrawMotion(in Matrix4x4 lastViewProjection, bool knowsPlaces)
    {
        // Order doesn't matter here, as AddParts lets only opaque parts into the Motion pass. Each
        // item must have a renderer, so quads and copies can't be in the queue.
        for (var i = 0; i < count; i++)
        {
            ref var item = ref items[i];
            var program = programs.Find(item.Material.Shader, SurfaceVariant.Motion);
            program.Use();
            Prepare(item.Material.Shader, SurfaceVariant.Motion, isSharp: true);
            // Without a known last placement the current one stands in, leaving only the camera's
            // own movement.
            program.SetPrevious(((knowsPlaces ? item.Renderer!.LastPlacement : null) ?? item.World) * lastViewProjection);
            Draw(item, program);
        }

        // A separate loop, because a renderer with several parts has several items; updating it
        // after the first would make the others seem at rest.
        for (var i = 0; i < count; i++)
            items[i].Renderer!.LastPlacement = items[i].World;
        Gpu.Gl.BindVertexArray(0);
    }

    private void Draw(in DrawItem item, SurfaceProgram program)
    {
        if (item.Mesh is null)
        {
            // Quads get no placement of their own, so the identity replaces the matrix left by an
            // earlier item.
            program.SetWorld(Matrix4x4.Identity);
            quads.Draw(item.FirstQuad, item.QuadCount);
            return;
        }

        // Of may upload and then unbinds the vertex array, so Bind has to follow it. Attach in
        // turn writes into the vertex array bound here, and does so for each draw because one mesh
        // can serve several batches.
        GpuMesh.Of(item.Mesh).Bind();
        if (item.Batch is { } batch)
        {
            GpuInstances.Of(batch).Attach();
            GpuMesh.Draw(item.Part, batch.Matrices.Length);
            return;
        }

        program.SetWorld(item.World);
        GpuMesh.Draw(item.Part);
    }

    private static bool IsWanted(MeshRenderer renderer, DrawPass pass) =>
        pass switch
        {
            DrawPass.Shadow => renderer.CastsShadows,
            DrawPass.Surroundings => renderer.IsStatic,
            DrawPass.Motion => renderer.StaysSharp,
            _ => true,
        };

    /// <summary>
    /// At a size length of 2 and a bias of 1 the full mesh serves up to a distance of 14, and a
    /// bias of 2 doubles that. A maximum level above 0 forces the reduced mesh everywhere.
    /// </summary>
    private static bool IsReduced(QualityLevel quality, float distance, in Engine.Maths.Bounds bounds) =>
        quality.MaximumLodLevel > 0 || distance > bounds.Size.Length() * FullMeshDistance * quality.LodBias;

    /// <summary>Materials beyond the mesh's parts lie over all of it, such as the glass of a car body.</summary>
    private void AddParts(MeshRenderer renderer, Mesh mesh, in Matrix4x4 matrix, float distance, DrawPass pass)
    {
        var (materials, parts) = (renderer.Materials, mesh.SubMeshes);
        // Three parts with one material all use that material. One part with two materials gives
        // two items, the second covering all indices.
        for (var i = 0; i < Math.Max(parts.Count, materials.Length); i++)
        {
            var material = materials[Math.Min(i, materials.Length - 1)];
            var isLaidOver = i >= parts.Count;
            // Blended materials and laid-over layers neither throw shadows nor write motion.
            if (pass is DrawPass.Shadow or DrawPass.Motion && (isLaidOver || material.Shader.Blend != BlendKind.None))
                continue;

            Add(
                new DrawItem
                {
                    Material = material,
                    Values = renderer.HasValues ? renderer.Values : null,
                    Mesh = mesh,
                    Part = isLaidOver ? new SubMesh(0, mesh.Indices.Length) : parts[i],
                    World = matrix,
                    StaysSharp = renderer.StaysSharp,
                    Renderer = renderer,
                    IsUnshadowed = !renderer.ReceivesShadows,
                },
                distance
            );
        }
    }

    /// <summary>
    /// Sets culling, depth writing and blending for the items that follow; these settings stay in
    /// the driver after drawing ends.
    /// </summary>
    private void Prepare(Shader shader, SurfaceVariant variant, bool isSharp)
    {
        var gl = Gpu.Gl;
        if (shader.IsTwoSided || (variant & SurfaceVariant.Depth) != 0)
            gl.Disable(EnableCap.CullFace);
        else
            gl.Enable(EnableCap.CullFace);

        // Transparent surfaces don't write depth, so they can't hide what is drawn behind them
        // later.
        gl.DepthMask(shader.Blend == BlendKind.None);
        if (shader.Blend == BlendKind.None)
        {
            gl.Disable(EnableCap.Blend);
            return;
        }

        // Usually the target's alpha marks what stays sharp in motion and is left alone.
        gl.Enable(EnableCap.Blend);
        var (source, target) = shader.Blend switch
        {
            BlendKind.Alpha => (BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha),
            BlendKind.Premultiplied => (BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha),
            _ => (BlendingFactor.One, BlendingFactor.One),
        };

        // What stays sharp when the camera moves takes its share of the mark.
        var isAdded = shader.Blend == BlendKind.Additive;
        // When collecting, coverage adds up: 0.5 over 0.5 gives 0.5 + 0.5 * 0.5 = 0.75, and
        // additive light leaves it unchanged. Otherwise a sharp item scales the stored mark down,
        // so 1 under an alpha of 0.25 becomes 0.75, and other items keep it.
        gl.BlendFuncSeparate(
            source,
            target,
            CollectsAlpha && !isAdded ? BlendingFactor.One : BlendingFactor.Zero,
            CollectsAlpha ? target
                : isSharp ? BlendingFactor.OneMinusSrcAlpha
                : BlendingFactor.One
        );
    }
}
