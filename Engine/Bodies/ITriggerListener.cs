namespace Engine.Bodies;

/// <summary>A component that is told when a body enters a trigger box: on the body's object it hears of the box, on the box's object of the body.</summary>
public interface ITriggerListener
{
    /// <summary>Called once per entry, after the bodies have moved in this fixed step.</summary>
    void OnTriggerEntered(BoxCollider trigger, Body body);
}
