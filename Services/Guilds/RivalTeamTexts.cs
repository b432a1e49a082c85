/*
 * Supplies fixed texts for the rivals' teams: names, tags, rules and chat lines, as four arrays
 * without logic. The fields are readonly, but that protects only the references, so code that uses
 * them must not assign to their elements.
 */
namespace PDLX.Server.Guilds;

/// <summary>What the rivals' teams are called and what their members write. Names and tags are those that the game's team form offers.</summary>
internal static class RivalTeamTexts
{
    /// <summary>
    /// Each name occurs once. A repeated entry would make two teams harder to tell apart and would
    /// be drawn more often by a random pick.
    /// </summary>
    public static readonly string[] Names =
    [
        "Blacktop Wrenches",
        "Redline Bandits",
        "Smoky Gremlins",
        "Chrome Phantoms",
        "Nitro Nomads",
        "Lucky Deuces",
        "Iron Stallions",
        "Cranky Gearheads",
        "Turbo Chickens",
        "Silent Howlers",
        "Greased Cranks",
        "Northern Wolves",
        "Slingshot Saints",
        "Burnout Buddies",
        "Antique Pushrods",
        "Feisty Flywheels",
        "Staging Sharks",
        "Muddy Ducks",
        "Octane Queens",
        "Lonesome Cowboys",
        "Friendly Goblins",
        "Trackside Pirates",
        "Gunmetal Rooks",
        "Zippy Candles",
        "Overdrive Eagles",
        "Welded Titans",
        "Sneaky Shifters",
        "Spicy Slicks",
        "Wandering Tuners",
        "Royal Rodders",
    ];

    /// <summary>
    /// Spelling, case and hyphens matter: guild search compares tags exactly, so a guild tagged
    /// "kind" would not be found under "Kind".
    /// </summary>
    public static readonly string[] Tags =
    [
        "Kind",
        "Spiteful",
        "All-Organic",
        "Superficial",
        "Underwhelming",
        "Please-Sir-Could-I-Have-Another",
    ];

    /// <summary>
    /// The texts name no team and no number of races, so each suits any team.
    /// </summary>
    public static readonly string[] Rules =
    [
        "Win a few races a day, and say hello.",
        "Be kind. Be quick. In that order.",
        "Red lights happen. Excuses do not.",
        "Race when you can; nobody is counting. Much.",
    ];

    /// <summary>
    /// The lines hold no placeholders and name no player, so any member can say any of them as it
    /// stands. Two neighbours read as a pair, the run before dinner and the cold dinner after four
    /// more, so keep them together and in this order when editing.
    /// </summary>
    public static readonly string[] Lines =
    [
        "Track is cold tonight. Add a little more pull at the line.",
        "Lost by .003. I want it framed.",
        "A few more wins and the next reward is ours. Who is racing?",
        "I am in after this upgrade.",
        "Three perfect shifts in a row, and nobody saw it.",
        "Who left a thermos on my bonnet?",
        "Opened a crate. It was mostly crate.",
        "Mend the car before you race. Ask me how I know.",
        "New best time! By a hair, but it is my hair.",
        "Left before green again. The tree and I are not speaking.",
        "Good racing today, everyone.",
        "Anyone else shift late when it rains?",
        "My crew chief says the noise is normal. He said it from far away.",
        "One more run, then dinner.",
        "That was four more runs. Dinner is cold.",
        "Saving up for a new intake. Do not let me near the shop.",
        "Wheels up for half the strip. Slow, but what a view.",
        "Morning, all. Coffee first, then points.",
        "Beat a car twice my level. Their driver may have been asleep.",
        "Keep it straight and the rest is easy, they said.",
    ];
}
