namespace Engine.Injection;

/// <summary>Wants to be called once its properties have been filled.</summary>
public interface IPostInjectionCallback
{
    /// <param name="inject">Fills the properties of another object from the same container.</param>
    void PostInject(Action<object> inject);
}
