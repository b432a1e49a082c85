namespace PDLX.Kit.Motion;

/// <summary>Shakes its object by the square of a trauma value that decays over time.</summary>
public sealed class ObjectShaker : Component
{
    private const float InspectorTrauma = 0.4f;

    private float trauma;
    private Vector3 seeds;
    private Vector2 basePosition;

    /// <summary>Trauma lost per second.</summary>
    public float TraumaFallRate { get; set; } = 1f;

    public float TranslationMax { get; set; }

    /// <summary>Degrees.</summary>
    public float RotationMax { get; set; }

    public float RandomSpeed { get; set; } = 10f;

    /// <summary>When off, only <see cref="CurRotation"/> reports the rotation, for the owner to apply.</summary>
    public bool AppliesOwnRotation { get; set; }

    /// <summary>Set in the inspector to try the shake once.</summary>
    public bool EditorAddTrauma { get; set; }

    public void AddTrauma(float amount) => SetTrauma(trauma + Math.Clamp(amount, 0f, 1f));

    public void SetTrauma(float amount) => trauma = Math.Clamp(amount, 0f, 1f);

    /// <summary>The shake's present rotation in degrees.</summary>
    public float CurRotation() => RotationMax * Shake(seeds.Z);

    protected override void OnCreated()
    {
        var random = SeededRandom.Shared;
        seeds = new Vector3(random.Between(0f, 50f), random.Between(100f, 150f), random.Between(200f, 250f));
    }

    protected override void Start() => basePosition = new Vector2(Transform.LocalPosition.X, Transform.LocalPosition.Y);

    protected override void Update()
    {
        if (EditorAddTrauma)
            AddTrauma(InspectorTrauma);
        EditorAddTrauma = false;

        Transform.LocalPosition = new Vector3(basePosition + (TranslationMax * new Vector2(Shake(seeds.X), Shake(seeds.Y))), 0f);
        if (AppliesOwnRotation)
            Transform.LocalRotation = Rotations.FromEulerDegrees(0f, 0f, CurRotation());
        SetTrauma(trauma - (TraumaFallRate * Clock.DeltaTime));
    }

    private float Shake(float seed) => trauma * trauma * (0.5f - PerlinNoise.At((float)Clock.Time * RandomSpeed, seed));
}
