namespace Engine.Json;

/// <summary>A record that prepares itself for being written and puts itself in order after being read.</summary>
public interface IRecordCallbacks
{
    void BeforeWriting() { }

    void AfterReading() { }
}
