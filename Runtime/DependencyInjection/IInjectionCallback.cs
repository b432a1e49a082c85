using Engine.Injection;

namespace Lattix.DependencyInjection;

/// <summary>Finishes its set-up once it has its services, or hands on services to objects that it owns.</summary>
public interface IInjectionCallback : IPostInjectionCallback;
