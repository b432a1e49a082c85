namespace PDLX.Services;

/// <summary>Reports every press of the screen, in any scene.</summary>
public sealed class InputService
{
    public event Action? Touch;

    public void Initialize() => throw new NotImplementedException();
}
