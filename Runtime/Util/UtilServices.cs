/*
 * Registers the utility services with the injection container, most of them as shared services
 * given by type, which the container builds itself. The threading runner comes from a factory, and
 * objects that already exist are handed over as they are.
 */
using Engine.Injection;
using Lattix.Util.Device;
using Lattix.Util.Http;
using Lattix.Util.Maths;
using Lattix.Util.Net.Requests;
using Lattix.Util.Notifications;
using Lattix.Util.Ratings;
using Lattix.Util.Time;
using Lattix.Util.Updates;

namespace Lattix.Util;

internal static class UtilServices
{
    public static void Add(Container container)
    {
        container.AddShared<ITimeSource, DefaultTimeSource>();
        container.AddShared<ILattixWebRequestFactory, LattixWebRequestFactory>();
        container.AddShared<IVornickHttpClient, VornickHttpClient>();
        container.AddShared<RandomNumberGenerator>();
        container.AddShared<ScheduledAction.Builder>();
        container.AddShared<UpdateManager>();
        container.AddShared<IVibrationController, AndroidVibrationController>();
        container.AddShared<RatingsPromptManager.IRatingsPromptDelegate, DefaultRatingsPromptDelegate>();
        container.AddFactory(static _ => ThreadingUtil.CreateDefaultRunner());
        container.AddInstance(ThreadingUtil.Instance);
        container.AddInstance(NotificationCenter.DefaultCenter);
        // Like the two instances above, this is read while Add runs, whereas the runner's factory
        // is called only when the container needs it.
        container.AddInstance(Skarnel.Instance);
    }
}
