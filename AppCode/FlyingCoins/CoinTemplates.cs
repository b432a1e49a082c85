/*
 * Registers builders for the scene objects that carry flying coins, and gives landing places a
 * default target and a pulse. There are two builders: one draws coins as sprite particles, the
 * other shows a small object for each coin. Both start with a canvas layer from CreateLayer, add
 * their visuals, attach a dispenser with its own spread, and pass it through Tune, so the motion
 * is the same for every template.
 */
using Engine.Assets;
using Engine.Drawing;
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Icons;
using PDLX.Kit.Motion;

namespace PDLX.FlyingCoins;

/// <summary>The dispensers that the catalogue names: "Coins/" and an icon's name, "Coins/Part" and "Coins/Crew".</summary>
public static class CoinTemplates
{
    /// <summary>Over the dialogs.</summary>
    private const int SortOrder = 200;

    /// <summary>
    /// Each name serves twice, as the end of the template's key and as the lookup in GameIcons, so
    /// it must suit both.
    /// </summary>
    private static readonly string[] Icons =
    [
        "cash",
        "gold",
        "wrench",
        "ticket",
        "dice",
        "zap",
        "material",
        "flame",
        "trophy",
        "seasonProgress",
    ];

    public static void Register(ContentSystem content)
    {
        // The icon is looked up when a template is built, not here; each lambda captures its own
        // loop variable.
        foreach (var icon in Icons)
            content.RegisterTemplate(
                $"Coins/{icon}",
                () => BuildSprites(GameIcons.Find(icon), GameIcons.ColorOf(icon) ?? Palette.Amber, 40f)
            );
        content.RegisterTemplate("Coins/Crew", static () => BuildSprites(null, Color.White, 96f));
        content.RegisterTemplate("Coins/Part", BuildParts);
    }

    /// <summary>Coins that have no counter on the screen fly to the corner with the player's avatar.</summary>
    public static void AddDefaultTarget(SceneObject canvas) =>
        canvas.At(Edge.TopLeft, 0.025f, 0.025f, 0.044f, 0.078f).AddComponent(new AnyFlyingCoinTarget { Priority = int.MinValue });

    /// <summary>Makes the target's object pulse with each coin.</summary>
    public static void PulseOnLanding(this FlyingCoinTargetComponent target)
    {
        var punch = target.SceneObject.AddComponent<Punch>();
        target.CoinCollected.Bind(_ => punch.Play());
    }

    private static SceneObject BuildSprites(Sprite? sprite, Color color, float size)
    {
        var layer = CreateLayer();
        layer
            .Fill()
            .AddComponent(
                new SpriteBatch
                {
                    Sprite = Shapes.Light,
                    Color = color.WithAlpha(0.5f),
                    StartSize = size * 2.4f,
                    Glow = 1f,
                }
            );
        var coins = layer
            .Fill()
            .AddComponent(
                new SpriteBatch
                {
                    Sprite = sprite,
                    Color = color,
                    StartSize = size,
                }
            );
        // Only the coins batch is handed to the dispenser as a coin system; the light batch stays
        // outside that list.
        Tune(
            layer.AddComponent(
                new ParticleSystemFlyingCoinDispenser
                {
                    CoinSpriteParticleSystems = [coins],
                    FlyoutDistanceByCoinsDispensed = Spread(60f, 150f),
                }
            )
        );
        return layer;
    }

    private static SceneObject BuildParts()
    {
        var layer = CreateLayer();
        var coin = layer.Inside(Edge.Center, 120f, 76f);
        // Inactive, so that the prefab itself does not show in the layer beside the coins.
        coin.IsActive = false;
        coin.Inside(Edge.Center, 170f, 170f).AddPicture(Shapes.Light, Palette.Amber.WithAlpha(0.45f)).Glow = 1f;
        coin.AddComponent(new PartCoin { Picture = coin.Fill().AddPicture(null) });
        // At most five coins fly: an amount of 12 is split into 3, 3, 2, 2 and 2.
        Tune(
            layer.AddComponent(
                new GameObjectFlyingCoinDispenser
                {
                    CoinPrefab = coin,
                    Max = 5,
                    FlyoutDistanceByCoinsDispensed = Spread(40f, 130f),
                }
            )
        );
        return layer;
    }

    private static SceneObject CreateLayer()
    {
        var layer = SceneObject.CreateUi("Coins");
        layer.AddComponent(new Canvas { SortOrder = SortOrder });
        return layer;
    }

    /// <summary>
    /// With 60 and 150 each further coin flies 10 units farther, so the fourth goes 90.
    /// </summary>
    private static AnimationCurve Spread(float first, float tenth) => AnimationCurve.Linear((1f, first), (10f, tenth));

    /// <summary>Coins pop out, hang for a moment, and swing into their target faster and faster.</summary>
    private static void Tune(FlyingCoinDispenser dispenser)
    {
        // With the default of 2 per waiting coin, ten waiting coins give 30 per second and the
        // last one 12.
        dispenser.ReleaseRateBase = 10f;
        // A frame of 1/60 s closes 40% of the gap to the path.
        dispenser.ChaseSpeed = 24f;
        dispenser.DeletionDistanceThreshold = 10f;
        dispenser.FlyoutTime = 0.4f;
        dispenser.FlyoutXCurve = dispenser.FlyoutYCurve = AnimationCurve.Smooth((0f, 0f), (0.3f, 0.75f), (1f, 1f));
        // Scale ends at 1 and rotation at 0, where the inward curves begin, so nothing jumps
        // between the phases.
        dispenser.FlyoutScaleCurve = AnimationCurve.Smooth((0f, 0.2f), (0.4f, 1.15f), (1f, 1f));
        dispenser.FlyoutRotCurve = AnimationCurve.Linear((0f, -40f), (1f, 0f));
        dispenser.FlyinBaseTime = 0.3f;
        dispenser.FlyinTimePerScreenLength = 0.3f;
        dispenser.FlyinXCurve = AnimationCurve.EaseInOut(0f, 0f, 1f, 1f);
        // Y lags behind X, with only 0.2 of the way done at half time, which bends the path.
        dispenser.FlyinYCurve = AnimationCurve.Smooth((0f, 0f), (0.5f, 0.2f), (1f, 1f));
        dispenser.FlyinScaleCurve = AnimationCurve.Linear((0f, 1f), (1f, 0.55f));
        dispenser.FlyinRotCurve = AnimationCurve.Linear((0f, 0f), (1f, 25f));
    }
}
