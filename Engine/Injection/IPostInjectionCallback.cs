namespace Engine.Injection;

/// <summary>Receives a call once its properties have been injected.</summary>
public interface IPostInjectionCallback
{
    /// <param name="inject">Fills the properties of another object from the same container.</param>
    void PostInject(Action<object> inject);
}
