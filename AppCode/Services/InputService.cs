namespace PDLX.Services;

/// <summary>Reports every press of the screen, in any scene.</summary>
public sealed class InputService
{
    /// <summary>Once per press, in the frame in which it begins.</summary>
    public event Action? Touch;

    public void Initialize()
    {
        var holder = new SceneObject(nameof(InputService));
        World.Current.Scenes.KeepAcrossLoads(holder);
        holder.AddComponent(new Updater { Service = this });
    }

    private void Update()
    {
        if (World.Current.Devices.Pointer is { Began: true })
            Touch?.Invoke();
    }

    /// <summary>Watches the screen, frame by frame.</summary>
    public sealed class Updater : Component
    {
        [NotSerialized]
        public InputService? Service { get; set; }

        protected override void Update()
        {
            if (Service is not null)
                Service.Update();
            else
                SceneObject.Destroy();
        }
    }
}
