namespace Tests.Play.Career;

/// <summary>The days of one simulated player, the first day first.</summary>
public sealed record SimulatedCareer(IReadOnlyList<DayReport> Days, int LicenceRaces)
{
    public static SimulatedCareer Play(Skill skill, int days)
    {
        using var player = new SimulatedPlayer(skill);
        var reports = Enumerable.Range(0, days).Select(_ => player.PlayDay()).ToArray();
        return new SimulatedCareer(reports, player.LicenceRaces);
    }
}
