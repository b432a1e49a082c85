using PDLX.Content.Sounds.Music;

namespace PDLX.Content.Sounds;

internal static class MusicSounds
{
    private const double BehindEverything = -5.0;

    public static IReadOnlyList<SoundRecipe> All { get; } =
    [
        new("Music/Menu", MenuMusic.Render, BehindEverything),
        new("Music/RaceDay", RaceDayMusic.Render, BehindEverything),
    ];
}
