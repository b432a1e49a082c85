namespace Engine.Bodies;

public enum ForceMode
{
    /// <summary>Newtons, for the length of the step.</summary>
    Force,

    /// <summary>Metres per second squared, whatever the mass.</summary>
    Acceleration,

    /// <summary>Newton seconds, at once.</summary>
    Impulse,
}
