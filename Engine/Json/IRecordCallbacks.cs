namespace Engine.Json;

/// <summary>Receives callbacks before a record is written and after it is read.</summary>
public interface IRecordCallbacks
{
    void BeforeWriting() { }

    void AfterReading() { }
}
