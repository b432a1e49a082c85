/*
 * Sets the menu's tune and checks the first four sounds heard; the fourth shows that the round
 * begins again with the first part.
 */
using PDLX.Content.Sounds;

namespace Tests.Play;

public class MenuMusicTests
{
    [Fact]
    public void The_parts_of_the_menus_music_take_turns()
    {
        using var test = new TestWorld();
        var heard = new HeardSounds(test, ["Music/Menu"], ["Music/MenuRain"], ["Music/MenuRoad"]);

        MusicPlayer.Of(test.World).Tune = "Music/Menu";
        heard.RunFrames(40);

        Assert.Equal(["Music/Menu", "Music/MenuRain", "Music/MenuRoad", "Music/Menu"], heard.Log.Take(4));
    }
}
