using PDLX.Content.Sounds.Music;

namespace PDLX.Content.Sounds;

internal static class MusicSounds
{
    public const string MenuTune = "Music/Menu";

    /// <summary>The level of background music.</summary>
    private const double BehindEverything = -2.0;

    /// <summary>Without drums the rest would be raised to their level.</summary>
    private const double WithoutDrums = BehindEverything - 1.5;

    private static readonly string[] MenuParts = [MenuTune, "Music/MenuRain", "Music/MenuRoad"];

    public static IReadOnlyList<SoundRecipe> All { get; } =
    [
        new(MenuParts[0], MenuMusic.RenderGarage, BehindEverything),
        new(MenuParts[1], MenuMusic.RenderRain, WithoutDrums),
        new(MenuParts[2], MenuMusic.RenderRoad, BehindEverything),
        new("Music/RaceDay", RaceDayMusic.Render, -2.0),
    ];

    /// <summary>What follows on a part of a long tune; null for a tune that repeats itself.</summary>
    public static string? After(string part) =>
        Array.IndexOf(MenuParts, part) is var place and >= 0 ? MenuParts[(place + 1) % MenuParts.Length] : null;
}
