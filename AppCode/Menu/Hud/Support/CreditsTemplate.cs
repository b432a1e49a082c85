/*
 * Builds the credits dialog: a reading panel whose list gets one amber heading row and one
 * paragraph for each entry of a fixed table, in table order. The text is set once, while the panel
 * is built, and the panel goes back to the caller, which decides when to show it.
 */
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Menu.Dialogs;

namespace PDLX.Menu.Hud.Support;

internal static class CreditsTemplate
{
    private static readonly (string Heading, string Text)[] Sections =
    [
        (
            "Ember Flats Raceway",
            "Designed, built and tuned by the Ember Flats crew. Every car, brand, sponsor and driver in it is invented."
        ),
        ("Pictures and sound", "Cars, tracks and icons are drawn by code, and every engine note is synthesised."),
        ("Typeface", "Inter, by the Inter Project Authors, under the SIL Open Font License 1.1."),
        ("Built with", ".NET and ASP.NET Core, SDL, Silk.NET, Skia and SkiaSharp, HarfBuzz, SQLite."),
        ("And you", "Thank you for racing."),
    ];

    public static ReadingPanel Add(SceneObject page)
    {
        var panel = page.AddReadingPanel("Credits");
        var column = panel.List.Content!.SceneObject;
        foreach (var (heading, text) in Sections)
        {
            // The text starts 16 below the top of the 44 high row, which sets the heading apart
            // from the paragraph before it.
            column.Cell(height: 44f).Fill(top: 16f).AddText(heading, Lettering.Display(20f), Palette.Amber);
            column.AddParagraph(text);
        }

        return panel;
    }
}
