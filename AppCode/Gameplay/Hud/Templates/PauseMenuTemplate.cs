/*
 * Covers the race with a dark scrim, a button that catches stray presses, and a centred panel.
 * RaceHudTemplate calls Add while building the HUD and hands over the HUD's pause toggle, which
 * the PauseMenu component keeps, so the menu and the toggle share one pause state.
 */
using Engine.UI.Controls;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;

namespace PDLX.Gameplay.Hud.Templates;

/// <summary>The pause menu, which covers the race.</summary>
internal static class PauseMenuTemplate
{
    private const float ScrimAlpha = 0.6f;

    public static void Add(SceneObject page, Toggle pause)
    {
        page.Name = "Pause menu";
        page.AddComponent(new Image { Color = Palette.Night.WithAlpha(ScrimAlpha) });

        // Takes the presses that miss the menu, which would shift otherwise.
        page.AddComponent(new Button { IsTabStop = false });
        // Created ahead of the panel, because both buttons bind to methods of this instance.
        var menu = page.AddComponent(new PauseMenu { PauseToggle = pause });
        var panel = page.At(Edge.Center, .344f, .306f, .312f, .389f);
        panel.AddSurface(Surfaces.Panel(Palette.Amber), leans: false);
        panel.Strip(204f, 44f, 32f, 32f).AddTitle("Paused");
        panel.Strip(112f, 68f, 36f, 36f).AddButton("Resume", ButtonStyle.Race).Clicked.Bind(menu.ResumeButtonClicked);
        panel.Strip(36f, 56f, 36f, 36f).AddButton("Quit race").Clicked.Bind(menu.QuitButtonClicked);
    }
}
