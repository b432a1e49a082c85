using Engine.Assets;
using Engine.Audio;

namespace PDLX.Content.Sounds;

/// <summary>All sounds of the game by name. Each is made by code when it is first needed, in the background.</summary>
public static class SoundLibrary
{
    private static readonly Dictionary<string, SoundRecipe> Recipes =
        new IEnumerable<SoundRecipe>[] { EngineSounds.All, RaceSounds.All, MenuSounds.All, AmbienceSounds.All, MusicSounds.All }.SelectMany(static group => group).ToDictionary(static recipe => recipe.Name);

    public static IReadOnlyCollection<string> Names => Recipes.Keys;

    public static AudioClip Make(string name) =>
        Recipes.TryGetValue(name, out var recipe) ? recipe.Render() : throw new ArgumentException($"There is no sound '{name}'.", nameof(name));

    /// <summary>Puts every sound under the address "Sounds/" and its name.</summary>
    public static void Register(ContentSystem content)
    {
        foreach (var name in Names)
            content.Register($"Sounds/{name}", () => Task.Run(() => Make(name)));
    }
}
