namespace Lattix.Actions;

/// <summary>Hides its object from the start on platforms where it has no place. This one counts as Android.</summary>
public sealed class DisableObjectForPlatform : Component
{
    public bool DisableForAndroid { get; set; }

    public bool DisableForiOS { get; set; }

    public bool DisableForOther { get; set; }

    protected override void OnCreated()
    {
        if (DisableForAndroid)
            SceneObject.IsActive = false;
    }
}
