using Engine.Injection;
using Lattix.Startup;
using PDLX.Gameplay;
using PDLX.Menu;
using PDLX.Services;
using PDLX.Session;

namespace PDLX.Startup;

/// <summary>Adds the game's services to those of the framework.</summary>
public sealed class AppInstaller : LattixInstaller
{
    public override void Install(Container container)
    {
        base.Install(container);
        MenuServices.Add(container);
        RaceServices.Add(container);
        SessionServices.Add(container);
        TextToSpeechInstaller.Install(container);
    }
}
