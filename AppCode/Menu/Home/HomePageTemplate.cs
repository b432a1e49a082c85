/*
 * Builds the home page once, as a tree of scene objects, and wires it to its HomePage component.
 * Add first creates that component with both profile buttons, then places the widgets along the
 * edges, then adds the dialogs, each filling the page. The order matters twice over: a dialog must
 * come after the widgets it covers, and several bindings need an object made a few lines earlier.
 * The two private helpers each return the Button, so that Add alone decides what a click does.
 */
using Engine.Text;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using PDLX.Crates.Slots;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Kit.Sounds;
using PDLX.Ladder.Screens;
using PDLX.Menu.ChooseRace;
using PDLX.Menu.Garage.Sponsorships;
using PDLX.Menu.Garage.Stage;
using PDLX.Menu.License;
using PDLX.Menu.Missions;
using PDLX.Menu.Missions.Banners;
using PDLX.Menu.Profile;

namespace PDLX.Menu.Home;

/// <summary>The home page. Its widgets keep to the edges, so that the car and the strip stay free.</summary>
internal static class HomePageTemplate
{
    public static void Add(SceneObject page, Image worldLoadingCover, GarageVehicleDisplayer vehicleDisplayer)
    {
        page.At(Edge.Top, 0f, 0f, 1f, .2f)
            .AddComponent(
                new Image { Gradient = new Gradient(Palette.Night.WithAlpha(0f), Palette.Night.WithAlpha(0.85f)), IsHitTarget = false }
            );
        // Both profile buttons take the same rectangle and differ only in name and click handler.
        // HomePage receives both, and the bindings below need it to exist because they point at
        // its methods.
        var home = page.AddComponent(
            new HomePage
            {
                WorldLoadingCover = worldLoadingCover,
                VehicleDisplayer = vehicleDisplayer,
                ProfileButton = AddProfileButton(page, "Profile"),
                NoProfileButton = AddProfileButton(page, "No profile"),
            }
        );
        home.NoProfileButton.Clicked.Bind(home.ProfileClickedWithNoProfile);
        // The rectangle runs past the right edge, .727 + .328 = 1.055 of the width, and ends
        // exactly at the bottom, .772 + .228 = 1.
        AddRaceButton(page.At(Edge.BottomRight, .727f, .772f, .328f, .228f)).Clicked.Bind(home.ShowRaceSelector);

        // One widget a line.
        home.LadderBar = LadderBarTemplate.Add(page.At(Edge.TopLeft, .029f, .128f, .239f, .075f));
        // Only the place is made here, among the widgets. The button is added further down,
        // because it needs the missions dialog, which has to come after the widgets.
        var missionsButton = page.At(Edge.TopLeft, .028f, .225f, .153f, .064f);
        SponsorshipsTemplate.Add(page.At(Edge.TopLeft, .028f, .303f, .153f, .064f));
        home.MissionProgressBannerContainer = MissionBannerTemplate.Add(page.At(Edge.TopRight, .753f, .128f, .258f, .089f));
        CrateSlotsTemplate.Add(page);

        // One dialog a line; they cover the widgets and the bottom bar.
        home.EarnYourLicenseDialog = LicenseDialogTemplate.Add(page.Fill());
        // Goes through home.LadderBar, so the bar must have been assigned above.
        home.LadderBar.LadderProgressDialog = LadderDialogTemplate.Add(page.Fill());
        MissionsTemplate.AddButton(missionsButton, MissionsTemplate.Add(page.Fill()));
        home.ProfileButton.Clicked.Bind(ProfileTemplate.Add(page.Fill()).ShowLocalPlayer);
        home.ChooseRaceEventDialog = ChooseRaceTemplate.Add(page.Fill());
    }

    private static Button AddProfileButton(SceneObject page, string name)
    {
        var place = page.At(Edge.TopLeft, .025f, .025f, .3f, .078f);
        place.Name = name;
        // An invisible image gives the whole rectangle a hit area, including the gaps between
        // avatar and texts.
        place.AddComponent(new Image { Color = Color.Clear });
        var card = place.AddComponent(
            new PlayerProfileView
            {
                Avatar = place.Inside(Edge.Left, 56f, 56f).AddAvatar(null, Palette.Amber),
                PlayerNameText = place
                    .Fill(left: 72f, bottom: 22f)
                    .AddText("", Lettering.Display(24f) with { AutoSize = (14f, 24f), Wraps = false, IsRich = false }),
                PlayerLevelText = place.Fill(left: 72f, top: 34f).AddText("", Lettering.Label, Palette.Steel),
            }
        );
        place.AddComponent(new LocalPlayerProfileDisplayer { ProfileView = card });
        place.AddComponent<ButtonClickSound>();
        // Takes only the hover look from the default style; it acts on the avatar, since the card
        // has no surface of its own.
        return place.AddComponent(
            new Button
            {
                TargetGraphic = card.Avatar,
                Look = new ControlLook { Hover = ButtonStyle.Default.Look.Hover },
            }
        );
    }

    /// <summary>A wedge that bleeds off the corner, behind the game's bars.</summary>
    private static Button AddRaceButton(SceneObject place)
    {
        // Two leaning stripes left of the wedge: the negative offsets put them outside its edge,
        // from -37 to -33 and from -25 to -15. Their height is read from the place at this moment,
        // so the place must already have its size.
        foreach (var (x, width) in (ReadOnlySpan<(float, float)>)[(-37f, 4f), (-25f, 10f)])
            place
                .Inside(Edge.Left, width, place.Rect.Size.Y, x)
                .AddComponent(
                    new Image
                    {
                        Color = Palette.Amber,
                        LeanDegrees = BasicTemplates.LeanDegrees,
                        IsHitTarget = false,
                    }
                );

        place.Name = "Race";
        var surface = place.AddSurface(ButtonStyle.Race.Surface, leans: true);
        var title = place
            .Fill(right: 80f)
            .AddText("Race", Lettering.Hero with { Size = 88f, Wraps = false }, Palette.Ink, HorizontalAlignment.Center);
        Sheen.AddTo(place);
        place.AddComponent<ButtonClickSound>();
        return place.AddComponent(
            new Button
            {
                TargetGraphic = surface,
                MovingPart = title.Rect,
                Look = ButtonStyle.Race.Look,
            }
        );
    }
}
