/*
 * Hands a world its content in one call: icons, scenes, screens, sounds, pictures, weather, cars,
 * crates, hats and coins each register with the part of the world they need. GameLaunch.Start
 * calls Register before it loads the first scene, and passes on the scene to open after start-up.
 */
using Engine.Frames;
using Lattix.GameData;
using PDLX.Content.Art.Pictures;
using PDLX.Content.Data;
using PDLX.Content.Scenes;
using PDLX.Content.Scenes.Tracks;
using PDLX.Content.Sounds;
using PDLX.Content.Templates;
using PDLX.Content.Templates.Cars;
using PDLX.Content.Templates.Crates;
using PDLX.Content.Templates.Weather;
using PDLX.FlyingCoins;
using PDLX.Kit.Icons;
using PDLX.Screens;

namespace PDLX.Content;

/// <summary>Registers all of the game's content with a world.</summary>
public static class GameContent
{
    /// <param name="afterStart">The scene to open when everything has started; null for the game's own.</param>
    public static void Register(World world, string? afterStart = null)
    {
        GameIcons.AddTo(world.Text.Library);
        GameIcons.Register(world.Content);
        SceneList.Register(world.Scenes, afterStart);
        ScreenList.Register(world);
        SoundLibrary.Register(world.Content);
        // Passes the loader itself, not its result. The key follows the type's name, so renaming
        // StaticConfiguration changes the key too.
        world.Resources.Add(nameof(StaticConfiguration), CatalogueLoader.LoadStaticConfiguration);
        CataloguePictures.Register(world.Content);
        TrackScenes.Register(world);
        WeatherTemplates.Register(world.Content);
        FreeCameraTemplate.Register(world.Content);
        CarTemplates.Register(world);
        CrateModels.Register(world.Content);
        HatTemplates.Register(world.Resources);
        CoinTemplates.Register(world.Content);
    }
}
