namespace Lattix.IDs;

/// <summary>Fills the id store from one source.</summary>
public interface IVornickIDFetcherModule
{
    void Initialize();
}
