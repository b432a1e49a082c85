namespace Engine.Audio;

/// <summary>A group of sounds that share a volume setting.</summary>
public enum AudioGroup
{
    Music,
    Sfx,
}
