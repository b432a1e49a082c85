using Engine.Assets;
using Engine.Audio;
using Engine.Frames;

namespace PDLX.Kit.Sounds;

/// <summary>Plays the sounds of menus. It stays when a scene goes, so that a click is heard to its end.</summary>
public sealed class MenuSpeaker : Component, IDisposable
{
    private readonly Dictionary<string, ContentHandle<AudioClip>> clips = [];
    private AudioSource source = null!;

    /// <summary>Plays a sound once it has loaded; an unknown name is ignored.</summary>
    public static void Play(World world, string name)
    {
        if (!world.Content.Exists<AudioClip>($"Sounds/{name}"))
            return;

        var speaker =
            world.Scenes.Persistent.FindAll<MenuSpeaker>().FirstOrDefault()
            ?? world.Scenes.Persistent.Create("Menu sounds").AddComponent<MenuSpeaker>();
        speaker.Play(name);
    }

    public void Dispose()
    {
        foreach (var clip in clips.Values)
            clip.Release();
    }

    protected override void OnCreated() => source = SceneObject.AddComponent(new AudioSource { Group = AudioGroup.Sfx });

    private void Play(string name)
    {
        if (!clips.TryGetValue(name, out var clip))
            clips[name] = clip = World.Content.LoadAsync<AudioClip>($"Sounds/{name}");
        if (clip.IsDone)
            source.PlayOneShot(clip.Result);
        else
            clip.Completed += loaded => source.PlayOneShot(loaded.Result);
    }
}
