using Lattix.Util.Collections;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using static PDLX.AsyncMultiplayer.IAsyncMultiplayerAPIServiceBacking;

namespace PDLX.Gameplay.Opponents;

/// <summary>Chooses the car of an opponent without a recorded race.</summary>
internal static class BotGarage
{
    /// <summary>Prefers bots for this track, then those for tracks of the same class.</summary>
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

    /// <param name="playerGroup">The group of the player's car. The opponent's belongs to it, too, unless the target names another.</param>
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

    /// <summary>Equips the car with a random part of each type that it takes.</summary>
    public static VehicleSelectionData Equip(VehicleBody body, VehiclePart[] parts)
    {
        var loadout = new VehicleLoadout(body);
        foreach (var type in body.PartTypes.Where(type => type != body.PartType))
            loadout[type] = parts.Where(part => part.PartType == type).ToArray().RandomElement();
        return new VehicleSelectionData { Loadout = loadout };
    }
}
