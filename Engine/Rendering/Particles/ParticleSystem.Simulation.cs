/*
 * Emits particles, moves and ages them, and removes those whose time is up. LateUpdate cuts the
 * scaled frame time into slices and hands each to Advance, which first updates the living
 * particles through Move and then, while the system plays, adds new ones through Spawn. Simulate
 * and the prewarming in Begin drive the same Advance without waiting for frames. The living
 * particles fill the front of one array up to ParticleCount, so removing one changes the order of
 * the others.
 */
namespace Engine.Rendering.Particles;

public sealed partial class ParticleSystem
{
    /// <summary>
    /// Caps a slice in seconds, so that a slow frame runs as several short steps: 0.25 becomes 0.1,
    /// 0.1 and 0.05.
    /// </summary>
    private const float LongestStep = 0.1f;

    /// <summary>Steps of the golden ratio spread the seeds evenly, so that drawing only some of the particles leaves no gaps.</summary>
    private const float GoldenShare = 0.618034f;

    /// <summary>
    /// Only the first ParticleCount entries are alive. MakeRoom may replace the array, so a span
    /// taken from Live must not be kept across a spawn.
    /// </summary>
    private Particle[] particles = [];
    private readonly SeededRandom random = new(12345);
    /// <summary>
    /// Seconds into the current cycle. Exactly 0 marks a cycle that has yet to begin and makes
    /// Advance emit the burst.
    /// </summary>
    private float time;
    /// <summary>
    /// The fraction of a particle left over between steps. At 10 a second and steps of 0.02 s it
    /// grows by 0.2, so about every fifth step spawns one.
    /// </summary>
    private float owed;
    private float lastSeed;
    private Vector3 lastPosition;
    private Vector3 objectVelocity;

    public bool IsPlaying { get; private set; }

    public int ParticleCount { get; private set; }

    /// <summary>The living particles. They may be changed in place.</summary>
    public Span<Particle> Live => particles.AsSpan(0, ParticleCount);

    /// <summary>Resumes emitting, or restarts a system that has ended.</summary>
    public void Play(bool withChildren = true)
    {
        foreach (var system in Family(withChildren))
            system.Begin();
    }

    /// <summary>Makes no new particles. The living ones stay until they end, unless they are cleared.</summary>
    public void Stop(bool withChildren = true, bool clears = false)
    {
        foreach (var system in Family(withChildren))
        {
            // Living particles still move and age, because Advance calls Move before it looks at
            // this flag.
            system.IsPlaying = false;
            system.time = 0f;
            if (clears)
                system.ParticleCount = 0;
        }
    }

    public void Clear(bool withChildren = true)
    {
        foreach (var system in Family(withChildren))
            system.ParticleCount = 0;
    }

    /// <summary>Fast-forwards the simulation in equal steps.</summary>
    public void Simulate(float seconds, bool withChildren = true, bool restart = true, float step = 0.02f)
    {
        foreach (var system in Family(withChildren))
        {
            if (restart)
            {
                system.ParticleCount = 0;
                (system.time, system.owed) = (0f, 0f);
            }

            // Set directly instead of through Begin, which could prewarm the system and add time
            // that was not asked for.
            system.IsPlaying = true;
            // The last step takes only what is left: 0.05 s in steps of 0.02 runs as 0.02, 0.02
            // and 0.01. The step must be above 0 for the loop to end.
            for (var left = seconds; left > 0f; left -= step)
                system.Advance(Math.Min(step, left), moved: 0f);
        }
    }

    /// <summary>Adds particles at once.</summary>
    public void Emit(int count)
    {
        for (; count > 0; count--)
            Spawn(0f);
    }

    /// <summary>Copies the living particles out and tells how many there are.</summary>
    public int GetParticles(Span<Particle> target)
    {
        var count = Math.Min(target.Length, ParticleCount);
        particles.AsSpan(0, count).CopyTo(target);
        return count;
    }

    /// <summary>Replaces the living particles.</summary>
    public void SetParticles(ReadOnlySpan<Particle> source)
    {
        ParticleCount = Math.Min(source.Length, MaxParticles);
        MakeRoom(ParticleCount);
        source[..ParticleCount].CopyTo(particles);
    }

    protected internal override void OnEnabled()
    {
        World.Rendering.ParticleList.Add(this);
        // Without this, the first LateUpdate would count the way from an outdated position as
        // movement and emit along it.
        lastPosition = Transform.Position;
        // Has to come before Begin, since prewarming already draws random numbers.
        StirChance(Transform.LocalPosition);
        if (PlaysOnEnable)
            Begin();
    }

    protected internal override void OnDisabled()
    {
        World.Rendering.ParticleList.Remove(this);
        // Begin returns at once while this is set, so it must be off for the next enabling to
        // start a new cycle.
        IsPlaying = false;
        ParticleCount = 0;
    }

    protected internal override void LateUpdate()
    {
        var position = Transform.Position;
        var moved = position - lastPosition;
        // Stored before the early return, so that movement during a frame without time is not
        // added to a later one.
        lastPosition = position;
        var deltaTime = Clock.DeltaTime;
        if (deltaTime <= 0f)
            return;

        objectVelocity = moved / deltaTime;
        var left = deltaTime * SimulationSpeed;
        // Every slice gets an equal part of the path, so the parts add up to the whole: 3 m in
        // 0.25 s gives three slices of 1 m.
        var distance = moved.Length() / MathF.Ceiling(left / LongestStep);
        for (; left > 0f; left -= LongestStep)
            Advance(Math.Min(left, LongestStep), distance);
    }

    /// <summary>Varies the random sequence, so that copies of a system, such as a car's exhaust pipes, do not emit alike.</summary>
    private void StirChance(Vector3 place) =>
        random.State ^= ((ulong)BitConverter.SingleToUInt32Bits(place.X) << 32) | BitConverter.SingleToUInt32Bits(place.Z);

    private IEnumerable<ParticleSystem> Family(bool withChildren) =>
        withChildren ? SceneObject.GetComponentsInChildren<ParticleSystem>() : [this];

    private void Begin()
    {
        if (IsPlaying)
            return;

        IsPlaying = true;
        (time, owed) = (0f, 0f);
        // Only a looping system without living particles is prewarmed. The steps are all of full
        // length, so a Duration of 0.25 runs 0.3 s.
        if (IsPrewarmed && IsLooping && ParticleCount == 0)
        {
            for (var left = Duration; left > 0f; left -= LongestStep)
                Advance(LongestStep, moved: 0f);
        }
    }

    private void Advance(float deltaTime, float moved)
    {
        // Moving comes first, because Spawn already advances new particles by their own age within
        // this step.
        Move(deltaTime);
        if (!IsPlaying)
            return;

        if (time == 0f)
            Emit(Burst);
        time += deltaTime;
        if (IsEmissionEnabled)
        {
            owed += (EmissionRate * deltaTime) + (EmissionRateOverDistance * moved);
            // Each particle gets a random age within the step, so that those of one step do not
            // start in one place. The debt falls even when Spawn finds the system full, so no
            // backlog builds up.
            for (; owed >= 1f; owed -= 1f)
                Spawn(random.NextSingle() * deltaTime);
        }

        if (time < Duration)
            return;

        // Time beyond Duration is dropped, and the 0 triggers the next burst if the system loops.
        time = 0f;
        IsPlaying = IsLooping;
    }

    private void Move(float deltaTime)
    {
        // Exponential decay gives the same loss however the time is sliced. A Drag of 1 keeps
        // about 37% of the speed after a second.
        var kept = MathF.Exp(-Drag * deltaTime);
        var budget = World.Rendering.Quality.Current.ParticleRaycastBudget;
        for (var i = 0; i < ParticleCount; i++)
        {
            ref var particle = ref particles[i];
            particle.RemainingLifetime -= deltaTime;
            if (particle.RemainingLifetime <= 0f)
            {
                // The last living particle fills the gap, and stepping back makes the loop visit
                // it too. Of five, when index 1 ends, index 4 moves there and four remain.
                particle = particles[--ParticleCount];
                i--;
                continue;
            }

            particle.Velocity = (particle.Velocity * kept) + (Force * deltaTime);
            particle.Position += particle.Velocity * deltaTime;
            particle.Rotation += particle.Spin * deltaTime;
            if (Turbulence > 0f)
                particle.Position += Swirl(particle) * (Turbulence * deltaTime);
            // Checked after the swirl, which could also push a particle below the ground. Only
            // indices under the budget are held up.
            if (GroundHeight is { } ground && i < budget && particle.Position.Y < ground)
                (particle.Position.Y, particle.Velocity.Y) = (ground, 0f);
        }
    }

    /// <summary>
    /// Gives an offset direction with each part between -1 and 1. The seed shifts the phase per
    /// particle, and the unequal factors keep the axes from swinging in step.
    /// </summary>
    private static Vector3 Swirl(in Particle particle)
    {
        var phase = (particle.Seed * 40f) + (particle.Age * 5f);
        return new Vector3(MathF.Sin(phase), MathF.Sin((phase * 1.3f) + 1f), MathF.Cos(phase * 0.9f));
    }

    private void Spawn(float age)
    {
        if (ParticleCount >= MaxParticles)
            return;

        MakeRoom(ParticleCount + 1);
        var (place, direction) = PickPlace();
        var velocity = direction * (StartSpeed.At(random.NextSingle()) * StartSpeedMultiplier);
        if (SimulatesInWorld)
        {
            // Spread the particles along the frame's movement, or a fast object would leave them in clumps.
            place = Transform.TransformPoint(place) - (objectVelocity * age);
            velocity = Transform.TransformDirection(velocity) + (objectVelocity * InheritedVelocity);
        }

        var lifetime = StartLifetime.At(random.NextSingle());
        particles[ParticleCount++] = new Particle
        {
            Position = place + (velocity * age),
            Velocity = velocity,
            Rotation = StartRotation.At(random.NextSingle()),
            Spin = Spin.At(random.NextSingle()),
            StartSize = StartSize.At(random.NextSingle()),
            StartColor = StartColor,
            StartLifetime = lifetime,
            RemainingLifetime = lifetime - age,
            Seed = lastSeed = (lastSeed + GoldenShare) % 1f,
        };
    }

    /// <summary>
    /// Picks a place and a unit direction in the system's own space; Spawn converts them when the
    /// system simulates in the world.
    /// </summary>
    private (Vector3 Place, Vector3 Direction) PickPlace()
    {
        var (u, v) = (random.NextSingle() - 0.5f, random.NextSingle() - 0.5f);
        switch (Shape)
        {
            case EmitterShape.Rectangle:
                return (ShapeOffset + new Vector3(u * ShapeScale.X, v * ShapeScale.Y, 0f), Vector3.UnitZ);
            case EmitterShape.Cone:
                var angle = MathF.Tau * u;
                // The root spreads particles evenly over the disc, as half the radius holds a
                // quarter of the area. Place and lean share it, so particles at the rim lean
                // furthest.
                var spread = MathF.Tan(ShapeAngle * MathF.PI / 180f) * MathF.Sqrt(v + 0.5f);
                var side = new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0f);
                return (ShapeOffset + (side * ShapeScale * MathF.Sqrt(v + 0.5f)), Vector3.Normalize((side * spread) + Vector3.UnitZ));
            case EmitterShape.Sphere:
                var height = v * 2f;
                var around = MathF.Sqrt(1f - (height * height));
                var out3 = new Vector3(around * MathF.Cos(MathF.Tau * u), height, around * MathF.Sin(MathF.Tau * u));
                // The cube root fills the volume evenly, since half the radius holds only an
                // eighth of it.
                return (ShapeOffset + (out3 * ShapeScale * MathF.Cbrt(random.NextSingle())), out3);
            default:
                return (ShapeOffset, Vector3.UnitZ);
        }
    }

    /// <summary>
    /// Doubles the array from 32 up to MaxParticles, so that single spawns rarely allocate: with a
    /// limit of 1000 it goes 32, 64 and so on to 512, then 1000.
    /// </summary>
    private void MakeRoom(int count)
    {
        if (count > particles.Length)
            Array.Resize(ref particles, Math.Max(count, Math.Min(MaxParticles, Math.Max(32, particles.Length * 2))));
    }
}
