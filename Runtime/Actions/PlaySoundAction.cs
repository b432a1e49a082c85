using Engine.Audio;

namespace Lattix.Actions;

/// <summary>Plays a sound at a place: once when the step takes no time, else in a loop for as long as the step lasts.</summary>
/// <param name="important">Is heard also when the step is skipped before it began.</param>
public sealed class PlaySoundAction(AudioClip? sound, Vector3 position, float duration, bool important) : DurationAction(duration)
{
    private bool done;
    private SceneObject? audioSource;

    public override bool Update(float dt)
    {
        if (!base.Update(dt))
        {
            StartLoop();
            return false;
        }

        if (!done)
        {
            done = true;
            if (Duration == 0f)
                PlayOnce();
            EndLoop();
        }

        return true;
    }

    public override void Finish()
    {
        if (!done && audioSource is null && important)
            PlayOnce();

        done = true;
        EndLoop();
        base.Finish();
    }

    public override void Rewind()
    {
        base.Rewind();
        done = false;
    }

    private void PlayOnce()
    {
        if (sound is not null)
            AudioSource.PlayAt(World.Current.Scenes.Active, sound, position);
    }

    private void StartLoop()
    {
        if (sound is null || audioSource is not null)
            return;

        audioSource = World.Current.Scenes.Active.Create(sound.Name);
        audioSource.Transform.Position = position;
        audioSource
            .AddComponent(
                new AudioSource
                {
                    Clip = sound,
                    Group = AudioGroup.Sfx,
                    IsLooping = true,
                    SpatialBlend = 1f,
                }
            )
            .Play();
    }

    private void EndLoop()
    {
        audioSource?.Destroy();
        audioSource = null;
    }
}
