/*
 * Lists the HUD and post-play screens, each entry made of its template's Address, Build and Sample
 * members.
 */
using PDLX.Gameplay.Hud.Templates;
using PDLX.Gameplay.PostPlayUI;
using PDLX.Screens;

namespace PDLX.Gameplay;

/// <summary>The screens of a race.</summary>
internal static class RaceScreens
{
    public static readonly ScreenEntry[] All =
    [
        new(RaceHudTemplate.Address, RaceHudTemplate.Build, RaceHudTemplate.Sample),
        new(PostPlayTemplate.Address, PostPlayTemplate.Build, PostPlayTemplate.Sample),
    ];
}
