/*
 * Builds the dialog that follows a race: shades over the scene, a plate for each driver above a
 * time slip, and a title, message and button on the right. Build only lays these out with empty
 * texts and hands them to two components on the page. PDLXDialog gets the title, message and
 * button, while RaceResultSheet gets the slip and plates and fills them when Print is called with
 * the data of a race.
 */
using Engine.Drawing;
using Engine.Text;
using Engine.UI;
using Engine.UI.Animation;
using Engine.UI.Graphics;
using PDLX.Content.Art;
using PDLX.Content.Templates.Controls;
using PDLX.Content.Templates.Motion;
using PDLX.Gameplay.PostPlayUI;
using PDLX.Menu;

namespace PDLX.Content.Templates;

/// <summary>The message after a race: a time slip for both drivers, while the cars roll out beside it.</summary>
internal static class RaceResultTemplate
{
    /// <summary>
    /// A share of the page's width. The second plate starts at .23 and so ends at .418, which is
    /// also the right edge of the slip (.034 + .384); change these numbers together.
    /// </summary>
    private const float PlateWidth = .188f;

    private static readonly Color Shade = Palette.Night.WithAlpha(0.85f);
    private static readonly TextLook OverScene = new() { Shadow = Palette.Night.WithAlpha(0.9f), ShadowOffset = new Vector2(0f, -2f) };

    public static PDLXDialog Build()
    {
        var page = SceneObject.CreateUi("Race result");
        page.Rect.Stretch();
        page.AddComponent<CanvasGroup>();
        page.AddComponent(new Image { Color = Palette.Night.WithAlpha(0.25f) });
        // Darkens the left side behind the slip and, with the next shade, the top behind the
        // title. Vertical gradients run from the lower edge up, so that one begins transparent.
        AddShade(page.At(Edge.TopLeft, 0f, 0f, .62f, 1f), new Gradient(Shade, Palette.Night.WithAlpha(0f)), isVertical: false);
        AddShade(page.At(Edge.Top, 0f, 0f, 1f, .38f), new Gradient(Palette.Night.WithAlpha(0f), Shade), isVertical: true);

        var slip = page.At(Edge.TopLeft, .034f, .211f, .384f, .628f).AddTimeSlip(RaceSlip.LineNames);
        page.AddComponent(new RaceResultSheet
        {
            TimeSlip = slip,
            Player = DriverPlate.Add(page.At(Edge.TopLeft, .034f, .075f, PlateWidth, .111f)),
            Opponent = DriverPlate.Add(page.At(Edge.TopLeft, .23f, .075f, PlateWidth, .111f)),
        });

        // Title, message and button end at about .97 of the width, which gives them a common right
        // margin.
        var title = page.At(Edge.TopRight, .45f, .06f, .519f, .13f).AddText("", Lettering.Display(72f) with { Wraps = false }, null, HorizontalAlignment.Right);
        title.Look = Lettering.Chrome with { Shadow = Color.Black, ShadowOffset = new Vector2(0f, -4f) };
        var message = page.At(Edge.TopRight, .45f, .19f, .519f, .06f).AddText("", Lettering.Value, null, HorizontalAlignment.Right);
        message.Look = OverScene;
        var next = page.At(Edge.BottomRight, .759f, .875f, .211f, .089f).AddButton("", ButtonStyle.Race).Button;
        // Starts switched off, and nothing in this class switches it on; the dialog below holds
        // the reference to it.
        next.SceneObject.IsActive = false;
        // The animator runs on unscaled time, so the page still comes and goes when game time is
        // slowed or stopped.
        return page.AddComponent(new PDLXDialog
        {
            MessageTextbox = message,
            TitleTextbox = title,
            Button = next,
            Animator = page.AddComponent(new Animator { Controller = ShowAndHide.Page, UsesUnscaledTime = true }),
        });
    }

    private static void AddShade(SceneObject place, Gradient gradient, bool isVertical) =>
        place.AddComponent(new Image { Gradient = gradient, IsGradientVertical = isVertical, IsHitTarget = false });

    /// <summary>Says who a column belongs to.</summary>
    private sealed class DriverPlate : UiComponent
    {
        public required Image Frame { get; set; }

        public required Label DriverName { get; set; }

        public required Label CarName { get; set; }

        public required Label Tag { get; set; }

        public required Image TagPlate { get; set; }

        public static DriverPlate Add(SceneObject place)
        {
            place.AddSurface(Surfaces.NightPlate, leans: false);
            // The frame is an image of its own over the plate, so that Show can switch it without
            // touching the background.
            var frame = place.Fill().AddSurface(Surfaces.PictureFrame(Palette.Amber), leans: false);
            // Negative insets push the tag out of the plate: with a height of 24 and 12 above the
            // edge, it straddles the upper border.
            var tag = place.Inside(Edge.TopRight, 92f, 24f, -2f, -12f);
            return place.AddComponent(new DriverPlate
            {
                Frame = frame,
                DriverName = place.Strip(34f, 30f, 16f, 12f).AddText("", Lettering.Value with { Wraps = false, AutoSize = (12f, 20f) }),
                CarName = place.Strip(12f, 22f, 16f, 12f).AddText("", Lettering.Label with { Wraps = false }, Palette.Steel),
                Tag = tag.AddTag("Winner", Palette.Amber),
                TagPlate = tag.GetComponent<Image>()!,
            });
        }

        public void Show(RaceSlip.Driver? driver, bool hasWon)
        {
            // Without a driver the whole plate disappears. The rest still runs, so the texts are
            // emptied and nothing of an earlier driver remains.
            SceneObject.IsActive = driver is not null;
            (DriverName.Text, CarName.Text) = (driver?.Name ?? "", driver?.Car ?? "");
            Frame.IsEnabled = hasWon;
            (Tag.Text, TagPlate.Color) = hasWon ? ("Winner", Palette.Amber) : ("Defeat", Palette.Ash);
        }
    }

    private sealed class RaceResultSheet : UiComponent, IRaceSlipPrinter
    {
        public required TimeSlip TimeSlip { get; set; }

        public required DriverPlate Player { get; set; }

        public required DriverPlate Opponent { get; set; }

        /// <summary>
        /// May be called again with another slip, since it overwrites names, tags and times.
        /// </summary>
        public void Print(RaceSlip slip)
        {
            Player.Show(slip.Player, slip.HasPlayerWon);
            // The opponent's result is the negation of the player's, so exactly one side counts as
            // the winner and a tie cannot be shown.
            Opponent.Show(slip.Opponent, !slip.HasPlayerWon);
            // Zip stops at the shorter of the two, so lines beyond the rows are dropped and rows
            // beyond the lines keep what they had.
            foreach (var (row, line) in TimeSlip.Rows.Zip(slip.Lines))
            {
                (row.Left.Text, row.Right.Text) = (line.Player, line.Opponent);
                // Three cases: true marks the player's time on the left, false the opponent's on
                // the right, and null marks neither.
                row.Best = line.IsPlayerBetter is { } isPlayer ? isPlayer ? row.Left : row.Right : null;
            }

            // Comes last, when the rows hold their texts.
            TimeSlip.Feed();
        }
    }
}
