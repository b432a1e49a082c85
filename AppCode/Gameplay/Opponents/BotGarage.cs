using Lattix.Util.Collections;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using static PDLX.AsyncMultiplayer.IAsyncMultiplayerAPIServiceBacking;

namespace PDLX.Gameplay.Opponents;

/// <summary>Gives an opponent who was never recorded something to drive.</summary>
internal static class BotGarage
{
    /// <summary>Times from this track come before those from tracks like it, and these before all others.</summary>
    public static GameResultBotTarget? ChooseTarget(
        IReadOnlyCollection<GameResultBotTarget>? targets,
        RaceTrack? track,
        RaceTrackDatabase tracks
    )
    {
        if (targets is null or { Count: 0 } || track is null)
            return targets?.ToShuffledList().FirstOrDefault();

        var similar = tracks.GetAllTracksWithSameClass(track).Select(static other => other.ID).ToHashSet();
        return targets
            .ToShuffledList()
            .MinBy(target =>
                target.Track == track.ID ? 0
                : similar.Contains(target.Track ?? "") ? 1
                : 2
            );
    }

    /// <param name="playerGroup">The opponent comes in a car like the player's, unless the target says otherwise.</param>
    public static VehicleBody? SelectBotVehicleBody(
        GameResultBotTarget? target,
        IReadOnlyList<VehicleBody> all,
        PerformanceGroup? playerGroup
    )
    {
        if (
            target?.ExplicitVehicleId is { Length: > 0 } wanted
            && all.FirstOrDefault(body => body.ID.Contains(wanted, StringComparison.Ordinal)) is { } named
        )
            return named;

        var eligible = OfGroup(playerGroup) is { Count: > 0 } like ? like : all;
        if (
            target?.ExplicitVehicleId is null or ""
            && Enum.TryParse<PerformanceGroup>(target?.PerformanceGroup, out var group)
            && OfGroup(group) is { Count: > 0 } asked
        )
            eligible = asked;
        return eligible.RandomElement();

        List<VehicleBody> OfGroup(PerformanceGroup? wantedGroup) =>
            [.. all.Where(body => body.VehicleConfiguration?.PerformanceGroup == wantedGroup)];
    }

    /// <summary>Any part that fits, in every place that the car has.</summary>
    public static VehicleSelectionData Equip(VehicleBody body, VehiclePart[] parts)
    {
        var loadout = new VehicleLoadout(body);
        foreach (var type in body.PartTypes.Where(type => type != body.PartType))
            loadout[type] = parts.Where(part => part.PartType == type).ToArray().RandomElement();
        return new VehicleSelectionData { Loadout = loadout };
    }
}
