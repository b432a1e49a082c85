/*
 * Builds part cards in code and adds behaviour to them in layers. AddPartButton makes the card and
 * its pulsing overlay, and Navigating and ForVehicles each take that card, extend it and return
 * it, so calls can be chained. AddPulse builds a small animator with two states, which the card
 * later switches by the name of its bool parameter.
 */
using Engine.Drawing;
using Engine.UI.Animation;
using Engine.UI.Controls;
using Engine.UI.Layout;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Sounds;

namespace PDLX.Menu.Garage.Parts;

public static class PartButtonTemplate
{
    private const float PulseSeconds = 0.8f;
    private const float VehiclePictureScale = 1.35f;

    private static readonly ControlLook Look = new() { Hover = new StateLook { Tint = new Color(1.2f, 1.2f, 1.2f) } };

    /// <summary>A card that shows the part it is initialised with.</summary>
    public static VehiclePartSelectionButton AddPartButton(this SceneObject place)
    {
        // The empty title, level 1 and first rarity only fill the card until Initialize puts a
        // real part on it.
        var card = place.AddPartCard("", 1, null, Palette.Rarities[0]);
        place.Name = "Part";
        // The overlay gets the same Flash constant that SetUpgradeAvailableFlashing sets, so the
        // two cannot drift apart. Both the picture and the card itself get a grayscale modifier,
        // because the button greys all that it is given here.
        return place.AddComponent(
            new VehiclePartSelectionButton
            {
                Card = card,
                UpgradeAvailableFlash = place.AddPulse(Surfaces.Frame(Palette.GoLine), VehiclePartSelectionButton.Flash),
                GrayscaleModifiers =
                [
                    card.Picture.SceneObject.AddComponent<GrayscaleMaterialModifier>(),
                    place.AddComponent<GrayscaleMaterialModifier>(),
                ],
            }
        );
    }

    /// <summary>Hands the card's clicks and long presses to the garage page.</summary>
    internal static VehiclePartSelectionButton Navigating(this VehiclePartSelectionButton card, GaragePageNavigationBehavior navigation)
    {
        var place = card.SceneObject;
        // Both events pass the card itself, from which the page can read the part shown at that
        // moment, even after another Initialize.
        place
            .AddComponent(new Button { TargetGraphic = card.Card.Card.Surface, Look = Look })
            .Clicked.Bind(navigation.OnVehiclePartClicked, card);
        place.AddComponent<LongPressButton>().OnLongPress.Bind(navigation.OnVehiclePartLongPressed, card);
        place.AddComponent<ButtonClickSound>();
        return card;
    }

    /// <summary>
    /// Enlarges the picture of a wide card, because a car's photograph has empty space around it.
    /// A silhouette stands in until the photograph has been taken.
    /// </summary>
    internal static VehiclePartSelectionButton ForVehicles(this VehiclePartSelectionButton card)
    {
        var picture = card.Card.Picture;
        picture.Transform.LocalScale = new Vector3(VehiclePictureScale);
        // The silhouette is placed inside the enlarged picture and takes on its scale, so 36 units
        // appear as about 49 (36 × 1.35).
        var silhouette = picture.SceneObject.Inside(Edge.Center, 36f, 36f).AddIcon("car", Palette.Ash);
        picture.SceneObject.AddComponent(new PicturePlaceholder { Picture = picture, Placeholder = silhouette.SceneObject });
        return card;
    }

    /// <summary>A lean overlay that pulses while a bool parameter of its animator is set.</summary>
    internal static Animator AddPulse(this SceneObject owner, Sprite sprite, string parameter)
    {
        var place = owner.Fill();
        place.Name = parameter;
        // Without this, a layout group on the owner would give the overlay a cell of its own
        // instead of letting it cover the card.
        place.AddComponent(new LayoutElement { IgnoresLayout = true });
        var image = place.AddSurface(sprite, leans: true);
        // The overlay lies over the card and would otherwise take its clicks.
        image.IsHitTarget = false;
        image.Color = Color.White.WithAlpha(0f);

        // Opacity falls from 1 to 0.35 at 0.4 s and is back at 1 at 0.8 s, so the loop joins
        // without a jump.
        var pulse = AnimationCurve.Linear((0f, 1f), (PulseSeconds / 2f, 0.35f), (PulseSeconds, 1f));
        var controller = new AnimationController
        {
            States =
            [
                new("Off", new AnimationClip("Off", 0f) { Tracks = [AnimationTrack.Hold("", AnimatedProperty.Alpha, 0f)] }),
                new("On", new AnimationClip("On", PulseSeconds) { Loops = true, Tracks = [new("", AnimatedProperty.Alpha, pulse)] }),
            ],
            Transitions = [new("Off", "On", AnimationCondition.Is(parameter)), new("On", "Off", AnimationCondition.Is(parameter, false))],
        };
        return place.AddComponent(new Animator { Controller = controller });
    }
}
