/*
 * Registers the mission and tips services in the container that the caller supplies, as shared
 * registrations, without resolving any of them here.
 */
using Engine.Injection;
using PDLX.Tips;

namespace PDLX.Missions;

/// <summary>The services of missions and tips.</summary>
internal static class CareerServices
{
    public static void AddPerSave(Container container)
    {
        container.AddShared<MissionsModel>();
        container.AddShared<MissionsController>();
        container.AddShared<MissionTriggerFactory>();
        container.AddShared<TipsService>();
        container.AddShared<TipMoments>();
    }
}
