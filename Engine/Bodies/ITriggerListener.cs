namespace Engine.Bodies;

/// <summary>Receives trigger entries. It is called both on the body's object and on the trigger's object.</summary>
public interface ITriggerListener
{
    /// <summary>Called once per entry, after the bodies have moved in this fixed step.</summary>
    void OnTriggerEntered(BoxCollider trigger, Body body);
}
