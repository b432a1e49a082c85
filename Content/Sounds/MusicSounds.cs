using PDLX.Content.Sounds.Music;

namespace PDLX.Content.Sounds;

internal static class MusicSounds
{
    public const string MenuTune = "Music/Menu";

    /// <summary>The level of background music.</summary>
    private const double BehindEverything = -4.0;

    public static IReadOnlyList<SoundRecipe> All { get; } =
    [new(MenuTune, MenuMusic.Render, BehindEverything), new("Music/RaceDay", RaceDayMusic.Render, -2.0)];
}
