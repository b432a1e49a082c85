using Lattix.Util.Collections;
using PDLX.FlyingCoins;

namespace PDLX.Gameplay.Sounds;

/// <summary>The sounds of one kind of coin. No sound is heard twice in a row if there is another.</summary>
internal sealed class CoinTypeAudioState(Component owner, ScriptableFlyingCoinType type)
{
    private readonly LoadedGameplayClip[] collection = [.. type.CollectionSounds.Select(sound => new LoadedGameplayClip(owner, sound))];
    private LoadedGameplayClip? lastPlayed;

    public LoadedGameplayClip Presentation { get; } = new(owner, type.PresentationSound);

    /// <summary>The sound of the next coin that lands; null while none is loaded.</summary>
    public LoadedGameplayClip? ChooseNext()
    {
        var loaded = collection.Where(static sound => sound.Clip is not null).ToArray();
        if (loaded.Length > 1)
            loaded = [.. loaded.Where(sound => sound != lastPlayed)];
        return lastPlayed = loaded.RandomElement();
    }
}
