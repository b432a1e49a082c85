namespace Engine.UI.Graphics;

/// <summary>How the colours of a graphic reach the screen.</summary>
public sealed class UiMaterial(string name = "UI") : IDestructible
{
    public string Name { get; } = name;

    /// <summary>0 leaves the colours, 1 leaves only their brightness.</summary>
    public float GreyscaleStrength { get; set; }

    /// <summary>Multiplies the colours, not the alpha.</summary>
    public float ColorMultiplier { get; set; } = 1f;

    /// <summary>1 adds the colours to what lies behind, as light does.</summary>
    public float Glow { get; set; }

    public bool IsDestroyed { get; private set; }

    public UiMaterial Copy() =>
        new(Name) { GreyscaleStrength = GreyscaleStrength, ColorMultiplier = ColorMultiplier, Glow = Glow };

    public void Destroy() => IsDestroyed = true;
}

/// <summary>A component that gives the graphic on its object another material whenever that is asked for.</summary>
public interface IMaterialModifier
{
    UiMaterial GetModifiedMaterial(UiMaterial material);
}

/// <summary>A component that changes the finished mesh of the graphic on its object.</summary>
public interface IMeshModifier
{
    void ModifyMesh(UiMesh mesh);
}
