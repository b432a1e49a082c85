using Engine.Drawing;
using Engine.UI.Graphics;

namespace PDLX.FlyingCoins;

/// <summary>Draws every coin as one particle in each sprite batch below it, such as a glow and the coin's picture.</summary>
public sealed class ParticleSystemFlyingCoinDispenser : FlyingCoinDispenser
{
    private SpriteBatch[] layers = [];
    private SpriteParticle[] particles = [];

    /// <summary>The layers that show <see cref="CoinSprite"/>.</summary>
    public SpriteBatch[] CoinSpriteParticleSystems { get; set; } = [];

    /// <summary>Null keeps the sprites of the template.</summary>
    public Sprite? CoinSprite { get; set; }

    public void SetCoinSprite(Sprite sprite)
    {
        CoinSprite = sprite;
        foreach (var layer in CoinSpriteParticleSystems)
            layer.Sprite = sprite;
    }

    protected override void RefreshConfiguredVisuals()
    {
        layers = [.. SceneObject.GetComponentsInChildren<SpriteBatch>(includeInactive: true)];
        particles = new SpriteParticle[Max];
        if (CoinSprite is not null)
            SetCoinSprite(CoinSprite);
    }

    protected override void UpdateRenderedCoins(ReadOnlySpan<CoinVisualState> states)
    {
        for (var i = 0; i < states.Length; i++)
        {
            var coin = states[i];
            particles[i] = new SpriteParticle(
                coin.Position,
                coin.Rotation,
                coin.Scale,
                Color.White,
                coin.RemainingLifetime,
                coin.TotalLifetime
            );
        }

        foreach (var layer in layers)
            layer.SetParticles(particles.AsSpan(0, states.Length));
    }

    protected override void ClearRenderedCoins() => UpdateRenderedCoins([]);
}
