/*
 * Checks particle systems and trails through what is alive after a known time. Rates, lifetimes
 * and speeds are chosen so that the expected counts and places follow from simple products, with
 * some room for where a frame boundary falls. Systems run as the TestWorld advances; Simulate and
 * prewarming run them ahead without it.
 */
using Engine.Rendering.Particles;

namespace Tests.Engine.Rendering;

public class ParticleTests
{
    [Fact]
    public void Particles_come_at_their_rate_move_and_end()
    {
        using var test = new TestWorld();
        var smoke = test.Scene.Create("smoke").AddComponent<ParticleSystem>();
        (smoke.EmissionRate, smoke.StartLifetime, smoke.StartSpeed) = (20f, 0.5f, 2f);

        test.Advance(2);
        // A rate of 20 per second and a life of 0.5 seconds keep about 10 alive.
        Assert.InRange(smoke.ParticleCount, 9, 11);
        // Age is a share of the lifetime: at 0.5 a particle has lived 0.25 seconds and moved 0.5
        // units at speed 2.
        foreach (var particle in smoke.Live)
            Assert.Equal(particle.Age * 0.5f * 2f, particle.Position.Z, 0.1f);

        smoke.IsEmissionEnabled = false;
        test.Advance(0.6);
        Assert.Equal(0, smoke.ParticleCount);
    }

    [Fact]
    public void A_fast_emitter_spreads_its_particles_evenly_along_the_way()
    {
        using var test = new TestWorld();
        var smoke = test.Scene.Create("car").AddComponent<ParticleSystem>();
        (smoke.EmissionRate, smoke.StartLifetime, smoke.StartSpeed) = (600f, 5f, 0f);
        test.AdvanceFrames(1);
        // Drops what the first frame emitted at the standing start.
        smoke.Clear();
        for (var i = 0; i < 30; i++)
        {
            smoke.Transform.Position += new Vector3(0f, 0f, 1.5f);
            test.AdvanceFrames(1);
        }

        var places = smoke.Live.ToArray().Select(particle => particle.Position.Z).Order().ToArray();
        // The emitter moves 1.5 units per frame, so particles born only at its frame positions
        // would leave gaps of 1.5. Sorting makes neighbours in the list neighbours in space.
        Assert.True(places.Zip(places.Skip(1), (a, b) => b - a).Max() < 1.2f, "There are gaps between the frames.");
    }

    [Fact]
    public void A_copied_system_keeps_its_own_settings_and_prewarms()
    {
        using var test = new TestWorld();
        var template = new SceneObject("rain");
        var original = template.AddComponent<ParticleSystem>();
        (original.EmissionRate, original.StartLifetime, original.IsPrewarmed) = (100f, 1f, true);

        var copy = test.Scene.Add(template.Copy()).GetComponent<ParticleSystem>()!;
        // The copy has already filled itself with about 100 particles on being added, so stopping
        // its emission now does not empty it.
        copy.EmissionRate = 0f;
        Assert.Equal(100f, original.EmissionRate);
        Assert.InRange(copy.ParticleCount, 80, 120);
    }

    [Fact]
    public void Simulating_ahead_restarts_and_outside_changes_to_living_particles_hold()
    {
        using var test = new TestWorld();
        var flame = test.Scene.Create("flame").AddComponent<ParticleSystem>();
        (flame.EmissionRate, flame.StartLifetime, flame.StartSpeed) = (50f, 10f, 1f);
        test.Advance(3);
        flame.Simulate(1f, withChildren: false);
        // 50 per second for one second: the roughly 150 particles from the three seconds before
        // must be gone.
        Assert.InRange(flame.ParticleCount, 48, 51);

        var buffer = new Particle[flame.MaxParticles];
        var count = flame.GetParticles(buffer);
        for (var i = 0; i < count; i++)
            buffer[i].Velocity *= 3f;
        // The buffer holds copies, so the new velocities count only once they are handed back, and
        // only its filled part is passed.
        flame.SetParticles(buffer.AsSpan(0, count));
        Assert.Equal(3f, flame.Live[0].Velocity.Length(), 3);
    }

    [Fact]
    public void A_trail_begins_anew_after_a_pause_and_can_be_cleared()
    {
        using var test = new TestWorld();
        var trail = test.Scene.Create("tyre").AddComponent<TrailRenderer>();
        Drive(10);
        trail.IsEmitting = false;
        Drive(10);
        trail.IsEmitting = true;
        Drive(10);

        // Each stretch of emission has its own start point, so the trail is not drawn across the
        // pause.
        Assert.Equal(2, trail.Points.ToArray().Count(point => point.IsStart));
        // The pause covers z = 11 to 20, and emission resumes at 21.
        Assert.DoesNotContain(trail.Points.ToArray(), point => point.Position.Z is > 10.5f and < 20.5f);
        trail.Clear();
        Assert.Equal(0, trail.Points.Length);

        // Moves one unit per frame, so that each frame has a new place to record.
        void Drive(int metres)
        {
            for (var i = 0; i < metres; i++)
            {
                trail.Transform.Position += new Vector3(0f, 0f, 1f);
                test.AdvanceFrames(1);
            }
        }
    }
}
