using Engine.Assets;
using Engine.Audio;

namespace PDLX.Content.Sounds;

/// <summary>All sounds of the game by name. Each is made by code when it is first needed, in the background.</summary>
public static class SoundLibrary
{
    private static readonly SoundRecipe[] All =
    [
        .. EngineSounds.All,
        .. RaceSounds.All,
        .. MenuSounds.All,
        .. AmbienceSounds.All,
        .. MusicSounds.All,
    ];

    private static readonly Dictionary<string, SoundRecipe> Recipes = All.ToDictionary(static recipe => recipe.Name);

    /// <summary>Kept for the whole process: making music anew for every visit of a menu costs more than its memory.</summary>
    private static readonly Dictionary<string, Lazy<Task<AudioClip>>> Clips = Recipes.Keys.ToDictionary(
        static name => name,
        static name => new Lazy<Task<AudioClip>>(() => Task.Run(() => Make(name)))
    );

    public static IReadOnlyCollection<string> Names => Recipes.Keys;

    public static AudioClip Make(string name) =>
        Recipes.TryGetValue(name, out var recipe)
            ? recipe.Render()
            : throw new ArgumentException($"There is no sound '{name}'.", nameof(name));

    /// <summary>Begins to make a sound on a worker thread, so that it is there when it is first asked for.</summary>
    public static void Prepare(string name) => _ = Clips[name].Value;

    /// <summary>Puts every sound under the address "Sounds/" and its name.</summary>
    public static void Register(ContentSystem content)
    {
        foreach (var name in Names)
            content.Register($"Sounds/{name}", () => Clips[name].Value);
    }
}
