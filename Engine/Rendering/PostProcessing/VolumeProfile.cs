namespace Engine.Rendering.PostProcessing;

/// <summary>A set of picture effects, at most one of each kind.</summary>
public sealed class VolumeProfile(string name) : GraphicsAsset(name)
{
    private readonly List<VolumeEffect> effects = [];

    public IReadOnlyList<VolumeEffect> Effects => effects;

    public T? Get<T>()
        where T : VolumeEffect
    {
        foreach (var effect in effects)
        {
            if (effect is T match)
                return match;
        }

        return null;
    }

    /// <summary>Adds an effect with nothing overridden, or returns the existing one.</summary>
    public T Add<T>()
        where T : VolumeEffect, new()
    {
        if (Get<T>() is { } existing)
            return existing;

        var effect = new T();
        effects.Add(effect);
        return effect;
    }

    /// <summary>Adds an effect and sets it up in one go.</summary>
    public VolumeProfile With<T>(Action<T> setUp)
        where T : VolumeEffect, new()
    {
        setUp(Add<T>());
        return this;
    }

    /// <summary>A copy of its own with the same name.</summary>
    public VolumeProfile Copy()
    {
        var copy = new VolumeProfile(Name);
        foreach (var effect in effects)
        {
            var twin = (VolumeEffect)Activator.CreateInstance(effect.GetType())!;
            twin.CopyFrom(effect);
            copy.effects.Add(twin);
        }

        return copy;
    }
}
