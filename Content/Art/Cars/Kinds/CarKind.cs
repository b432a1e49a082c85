namespace PDLX.Content.Art.Cars.Kinds;

/// <summary>What all cars of a kind have in common: their shape and what is built onto it. Colours and patterns belong to each car.</summary>
public abstract class CarKind
{
    public abstract BodyShape Shape { get; }

    public abstract Axle Front { get; }

    public abstract Axle Rear { get; }

    /// <summary>How far the body is jacked up over the rear axle.</summary>
    public virtual float Lift => 0f;

    /// <summary>How many degrees its nose stands up.</summary>
    public virtual float Rake => 0f;

    /// <summary>Where the driver's eyes are.</summary>
    public abstract Vector3 Eyes { get; }

    /// <summary>Flames stand over the pipes as long as the car races, and not only when it shifts.</summary>
    public virtual bool BurnsAllTheWay => false;

    public virtual float FlameLength => 0.45f;

    /// <summary>How far a following camera stays behind.</summary>
    public virtual float FollowDistance => 7.6f;

    /// <summary>How high a camera stands behind the car before the start.</summary>
    public virtual float StartCameraHeight => 1.45f;

    /// <summary>Adds everything but the body's own skin and the wheels.</summary>
    public abstract void AddParts(CarAssembly car);

    /// <summary>Paints over the livery what only looks like lamps and openings.</summary>
    public virtual void PaintFace(BodyPictures pictures) { }

    /// <summary>Paints windows, gaps and chrome.</summary>
    public abstract void PaintMask(BodyPictures pictures, BodyCurves curves);
}

/// <summary>Where the wheels of an axle are, and how large.</summary>
/// <param name="X">From the middle to the wheel's.</param>
/// <param name="Z">From the rear axle.</param>
public readonly record struct Axle(float Z, float X, float Radius, float Width, float RimShare = 0.56f);
