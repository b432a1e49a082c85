namespace PDLX.Shared;

/// <summary>The levels that teams reach, the lowest first. The game shows them, and the guild service admits members by them.</summary>
public static class TeamLevelTable
{
    /// <summary>A row's experience counts from the previous level.</summary>
    public static readonly (int Experience, int PlayerCap, string Rewards)[] Rows =
    [
        (0, 10, ""),
        (100, 10, "UNLOCK PERKS"),
        (150, 10, "UNLOCK POWER HOUR"),
        (200, 15, "+5 PLAYER CAP"),
        (250, 15, "UNLOCK EMOJI REACTS"),
        (300, 15, "UNLOCK TEAM DUELS"),
        (400, 15, "UNLOCK REPLAY SHARING"),
        (500, 20, "+5 PLAYER CAP"),
        (750, 20, "UNLOCK TEAM HALL OF FAME"),
        (1000, 20, "UNLOCK TEAM CLASH"),
        (1500, 25, "+5 PLAYER CAP"),
        (1750, 25, "3 TEAM CLASH TOKENS"),
        (2000, 25, "UNLOCK 1 NEW EMOJI REACT"),
        (2500, 30, "+5 PLAYER CAP"),
        (3000, 30, "UNLOCK LOGO SHADER EFFECT"),
        (3500, 30, "3 TEAM CLASH TOKENS"),
        (4000, 30, "3 TOURNAMENT TOKENS"),
        (4500, 35, "+5 PLAYER CAP"),
        (5000, 35, "UNLOCK TEAM UI CUSTOMIZATION"),
        (6000, 35, "UNLOCK LOGO SHADER EFFECT"),
        (7000, 35, "UNLOCK 1 NEW EMOJI REACT"),
        (8000, 40, "+5 PLAYER CAP"),
        (9000, 40, "5 TEAM CLASH TOKENS"),
        (10000, 40, "UNLOCK LOGO SHADER EFFECT"),
        (12500, 40, "5 TOURNAMENT TOKENS"),
        (15000, 45, "+5 PLAYER CAP"),
        (17500, 45, "UNLOCK LOGO SHADER EFFECT"),
        (20000, 45, "5 TEAM CLASH TOKENS"),
        (22500, 45, "UNLOCK LOGO SHADER EFFECT"),
        (25000, 50, "+5 PLAYER CAP"),
    ];
}
