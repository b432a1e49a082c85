namespace Engine.Audio;

/// <summary>Sounds whose volume the player sets together.</summary>
public enum AudioGroup
{
    Music,
    Sfx,
}
