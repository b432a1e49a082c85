/*
 * Walks the race events and the licence events of the catalogue and gives those without a valid
 * background an address, under which a sprite factory is registered. The factory calls Describe
 * only when the sprite is asked for, so Register itself reads no race setup. Licence events share
 * one colour and a narrower card.
 */
using Engine.Assets;
using Engine.Drawing;
using PDLX.Content.Art.Places;
using PDLX.GameData;
using PDLX.Kit;
using PDLX.Kit.Pictures;
using PDLX.RaceEvents;

namespace PDLX.Content.Art.Pictures;

/// <summary>Paints a card's picture for each race event that has none of its own: the place, the time of day, the weather and the rival.</summary>
public static class EventPictures
{
    private const float LicenseCardWidth = 228f;

    public static void Register(ContentSystem content, AppConfiguration catalogue)
    {
        foreach (var raceEvent in catalogue.RaceEvents.GetItems<RaceEvent>())
            Register(content, raceEvent, raceEvent.Color, EventArtSprite.UsualWidth);
        foreach (var raceEvent in catalogue.LicenseEvents.GetItems<RaceEvent>())
            Register(content, raceEvent, catalogue.LicenseEvents.ActiveEventColor, LicenseCardWidth);
    }

    private static void Register(ContentSystem content, RaceEvent raceEvent, RaceEventColor? color, float width)
    {
        if (raceEvent.Background is { IsValid: true })
            return;

        var address = $"RaceEvents/{raceEvent.AssetName}";
        // An event without a colour falls back to ash.
        content.Register<Sprite>(address, () => new EventArtSprite(address, color?.Color ?? Palette.Ash, Describe(raceEvent), width));
        raceEvent.Background = address;
    }

    private static EventScene Describe(RaceEvent raceEvent)
    {
        // The first race stands for the whole event, so the list needs at least one race, and that
        // race a track.
        var race = raceEvent.RaceSetup[0];
        // Rival stays null if the opponent's avatar has no sprite or its picture is no
        // AvatarSprite.
        return new EventScene
        {
            IsWooded = PlaceLibrary.Read(race.Track!.AssetName).Trees.Contains("Fir"),
            SunAltitude = race.Altitude,
            IsRainy = race.WeatherCondition == RaceTrackCondition.Rainy,
            Races = raceEvent.RaceSetup.Count,
            Rival = race.OpponentModifier.OpponentAvatar is AvatarInventoryItem { Sprite: { } helmet }
                ? CataloguePictures.Paint(helmet.Address) as AvatarSprite
                : null,
        };
    }
}
