using Engine.Rendering.PostProcessing;

namespace PDLX.DesignConsole.Volumes;

/// <summary>The stored state of one picture effect. The names and the order of the fields are those of the slot file.</summary>
public abstract class EffectSnap
{
    /// <summary>False when the profile had no such effect; the other fields then mean nothing.</summary>
    public bool present;
    public bool active;

    internal abstract void Capture(VolumeProfile profile);

    /// <summary>Adds the effect if the profile lacks it, and overrides every stored parameter.</summary>
    internal abstract void Apply(VolumeProfile profile);
}

/// <inheritdoc/>
public abstract class EffectSnap<TEffect> : EffectSnap
    where TEffect : VolumeEffect, new()
{
    internal override void Capture(VolumeProfile profile)
    {
        if (profile.Get<TEffect>() is not { } effect)
            return;

        present = true;
        active = effect.IsActive;
        Map(effect, new ParameterTransfer(IsApplying: false));
    }

    internal override void Apply(VolumeProfile profile)
    {
        if (!present)
            return;

        var effect = profile.Add<TEffect>();
        effect.IsActive = active;
        Map(effect, new ParameterTransfer(IsApplying: true));
    }

    /// <summary>Pairs each stored field with its parameter; serves both directions.</summary>
    private protected abstract void Map(TEffect effect, ParameterTransfer transfer);
}

/// <summary>Copies between a parameter and its stored field, in one direction.</summary>
internal readonly record struct ParameterTransfer(bool IsApplying)
{
    public void Copy<T>(VolumeParameter<T> parameter, ref T stored)
        where T : struct
    {
        if (IsApplying)
            parameter.Override(stored);
        else
            stored = parameter.Value;
    }

    /// <summary>Colours are stored without alpha.</summary>
    public void Copy(VolumeParameter<Color> parameter, ref float red, ref float green, ref float blue)
    {
        if (IsApplying)
            parameter.Override(new Color(red, green, blue));
        else
            (red, green, blue, _) = parameter.Value;
    }
}
