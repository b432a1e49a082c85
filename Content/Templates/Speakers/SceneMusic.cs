using PDLX.Content.Sounds;

namespace PDLX.Content.Templates.Speakers;

/// <summary>Plays a tune for as long as its scene is there.</summary>
internal sealed class SceneMusic : Component
{
    private MusicPlayer? player;

    /// <summary>The name of a sound.</summary>
    public required string Tune { get; init; }

    protected override void Start()
    {
        player = MusicPlayer.Of(World);
        player.Tune = Tune;
    }

    /// <summary>The next scene may have asked for its own already.</summary>
    protected override void OnDestroyed()
    {
        if (player?.Tune == Tune)
            player.Tune = null;
    }
}
