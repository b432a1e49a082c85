/*
 * Keeps shader property values in three dictionaries, for vectors, textures and matrices, so one
 * id can hold a value in more than one of them. Floats and colours are stored as vectors and come
 * back as a Vector4. Changes raise Version, so a reader can compare it with a number noted earlier
 * instead of comparing the values.
 */
using System.Runtime.InteropServices;

namespace Engine.Rendering.Materials;

/// <summary>Shader properties by name. On a renderer they override those of its material.</summary>
public sealed class PropertyValues : ICopiedWithObject
{
    private readonly Dictionary<PropertyId, Vector4> vectors = [];
    private readonly Dictionary<PropertyId, Texture?> textures = [];
    private readonly Dictionary<PropertyId, Matrix4x4> matrices = [];

    /// <summary>Increases with every change.</summary>
    public int Version { get; private set; }

    public bool IsEmpty => vectors.Count == 0 && textures.Count == 0 && matrices.Count == 0;

    public void Set(PropertyId id, float value) => Set(id, new Vector4(value, 0f, 0f, 0f));

    public void Set(PropertyId id, Color value) => Set(id, new Vector4(value.R, value.G, value.B, value.A));

    public void Set(PropertyId id, Vector4 value)
    {
        // A missing id gets a zero entry here, so existed is tested as well: the first Set of a
        // zero vector must still count as a change. Nothing may be added to the dictionary while
        // the reference is in use.
        ref var place = ref CollectionsMarshal.GetValueRefOrAddDefault(vectors, id, out var existed);
        if (existed && place == value)
            return;

        place = value;
        Version++;
    }

    public void Set(PropertyId id, Texture? value)
    {
        textures[id] = value;
        Version++;
    }

    public void Set(PropertyId id, Matrix4x4 value)
    {
        matrices[id] = value;
        Version++;
    }

    public bool TryGet(PropertyId id, out Vector4 value) => vectors.TryGetValue(id, out value);

    public bool TryGet(PropertyId id, out Texture? value) => textures.TryGetValue(id, out value);

    public bool TryGet(PropertyId id, out Matrix4x4 value) => matrices.TryGetValue(id, out value);

    public void Clear()
    {
        vectors.Clear();
        textures.Clear();
        matrices.Clear();
        Version++;
    }

    public void CopyFrom(PropertyValues other)
    {
        // Clear also raises Version, which covers the direct writes below. Textures are copied as
        // references, so both sides share them.
        Clear();
        foreach (var (id, value) in other.vectors)
            vectors[id] = value;
        foreach (var (id, value) in other.textures)
            textures[id] = value;
        foreach (var (id, value) in other.matrices)
            matrices[id] = value;
    }

    object ICopiedWithObject.CopyFor(Func<object?, object?> translate)
    {
        var copy = new PropertyValues();
        copy.CopyFrom(this);
        return copy;
    }
}
