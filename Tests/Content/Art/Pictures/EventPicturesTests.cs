/*
 * Paints the card of each race event and license event and compares the pictures with the facts
 * they should tell. Paint loads an event's background from the registered content, waits for it
 * and turns its pixels into text. The facts and the pictures are then counted without repeats, and
 * both counts must agree.
 */
using PDLX.Content.Art.Pictures;
using PDLX.Content.Data;
using PDLX.Kit.Painting;
using PDLX.RaceEvents;

namespace Tests.Content.Art.Pictures;

public class EventPicturesTests
{
    [Fact]
    public void Races_that_differ_in_place_light_weather_number_or_rival_have_different_cards()
    {
        using var test = new TestWorld();
        var catalogue = CatalogueLoader.Load();
        EventPictures.Register(test.World.Content, catalogue);

        var cards = catalogue
            .RaceEvents.GetItems<RaceEvent>()
            .Concat(catalogue.LicenseEvents.GetItems<RaceEvent>())
            .Select(raceEvent =>
            {
                var race = raceEvent.RaceSetup[0];
                // Tuples compare by value, so events with equal facts count once and may share a
                // picture.
                var told = (
                    raceEvent.Color,
                    race.Track,
                    race.Altitude,
                    race.WeatherCondition,
                    raceEvent.RaceSetup.Count,
                    race.OpponentModifier.OpponentAvatar
                );
                return (Told: told, Picture: Paint(raceEvent));
            })
            .ToArray();

        Assert.Equal(cards.DistinctBy(static card => card.Told).Count(), cards.DistinctBy(static card => card.Picture).Count());

        string Paint(RaceEvent raceEvent)
        {
            var picture = test.World.Content.LoadAsync(raceEvent.Background!);
            test.Await(picture.Completion);
            // Text compares by content, which DistinctBy needs to recognise equal pictures.
            return Convert.ToHexString(((SkiaSprite)picture.Result!).ToPixels(0.5f).Bytes);
        }
    }
}
