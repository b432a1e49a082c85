/*
 * Supplies two word lists, one for the first and one for the last part of a team name. Each list
 * is written as a block of text, and Split cuts it into an array at spaces and line breaks.
 * Nothing is cached, so each read of First or Last splits its text again and returns a new array.
 * Code that needs a list repeatedly should read it once and keep the result.
 */
namespace PDLX.Teams;

/// <summary>The words that players put together to name their team.</summary>
internal static class TeamNameWords
{
    /// <summary>
    /// A space always ends a word, so compounds need a hyphen: "Top Top-End Torque" gives three
    /// entries, with "Top-End" as one of them. The apostrophe in "Flyin’" is the typographic one,
    /// so a comparison with a plain apostrophe does not match.
    /// </summary>
    public static string[] First =>
        Split(
            """
            Active Airborne Alabaster Alarming All Alloyed Ambitious Amorphous Angelic Angry Antique Archaic Atomic Axle Axled Backfire
            Backfired Ballistic Beastly Beautiful Big Black Blackout Blacktop Blasted Blazing Blown Blue Boastful Boom Boomer Boost
            Boosted Bored-Out Brave Braver Bravest Brown Burlap Burn Burnout Cam Camshaft Candied Chaotic Charnel Chassis Chrome Chug
            Chute Clashing Clutch Clutched Cold Combusted Covert Cowl Crank Cranked Cranky Crazy Cunning Dank Dark Decadent Destitute
            Divine Divining Double Draconic Dragstrip Eastern Effulgent Ejected Endless Engine Epic Ernest Exalted Exhausted Explosive
            Fainting Famed Famous Fast-Lane Fateful Feared Fearsome Feathered Feisty Fetid Fighting Fired-Up First Flame Flash Flashbang
            Flyin’ Freaky Friendly Fuel Fueled Fueled-Up Fungous Funny Furious Furtive G-Force Gap Gas Gasket Gator Gear Ghastly Ghostly
            Ghoulish Giant Gifted Gigantic Ginormous Glorious Godly Gray Grease Greased Greedy Green Grey Gripped Grit Gritty Grouchy
            Gunmetal Hacky Happy Header Heat Heavy Hellbent Hideous Hose Hot Hotboxed Hotshoe Hounds Huge Idle Ignited Immortal Infamous
            Iron Ironic Jet Killer Launch Lawful Legendary Line Loaded Locked-On Lone Lonesome Looped Loud Lucky Lurking Mach Mad Magna
            Marvelous Mean Mega Metal Mini Monocular Muddy Mythical Nameless Neutral Nice Nitro Nitrous No-Lift Northern Octane Octaned
            Oil Old On-Edge Orange Outlaw Overburn Overdrive Overload Overrun Peaceful Pedal Pinned Plug Poor Power Powerband Pulled
            Pumped Purple Quarter Radial Radiant Ramped-Up Rapid Rare Red Redlight Redline Redlined Reeled-In Rev Revved Rich Road
            Rocketing Rolling Royal RPM Sad Savage Scorched Screaming Secretive Serene Serious Shift Shunned Silent Six-Pack Skid Slammed
            Slick Slingshot Slippery Sly Smoke Smoky Snappy Sneaky Sorcerous Sore Southern Spark Sparked Sparky Spectral Speed Spicy Spin
            Spitfire Splendid Spooky Staging Steel Storming Strap Strapped Stripped Stroked Swarthy Swift Tensioned Tentacled Terminal
            The Throttle Throttled Timing Tiny Tire Top Top-End Torque Track Tracking Trackside Tremor Tuned Tuner Turbo Turbo-Jet
            Twisted Uncommon Untimely V8 Valved-Up Vaporized Vengeful Vicious Violent Wandering Warmed-Up Warp Watery Weld Welded Western
            Wheel White Wicked Wide-Open Wild Wily Wrangled Yellow Young Zippy
            """
        );

    /// <summary>
    /// Repeated words are kept: "Burners" and "Seekers" each fill two entries, so the length of the
    /// array is larger than the number of different words. Some words, such as "Hounds", "Spark"
    /// and "Speed", are also in First, so a pair may consist of the same word twice.
    /// </summary>
    public static string[] Last =>
        Split(
            """
            Accidents Aces Addicts Animists Archers Assassins Bandits Bangers Bashers Beasts Bishops Blades Blasters Blowers Bombers
            Boosters Boxers Bros Brutes Bubbles Buddies Burners Burners Busters Candles Canes Cars Chaos Chargers Chasers Chickens
            Chuggers Clouds Clubs Clutches Cowboys Cranks Creators Crunchers Crushers Cyclopes Cylinders Defenders Demise Demons Deuces
            Devils Doom Dragoons Dragons Dragsters Drivers Droppers Ducks Dusters Eagles Eaters Engines Evil Fairies Fangs Fate Fencers
            Fiends Fighters Fire Flames Flyers Flywheels Freaks Friends Fury Gals Gearheads Gentlemen Ghosts Ghouls Giants Goblins Good
            Grabbers Gremlins Grinders Guardians Gunners Gurus Guys Headers Heads Heroes Heroines Holidays Hope Hounds Howlers Hunters
            Injectors Irons Jacks Jams Jumpers Junkies Kickers Kings Knaves Knights Ladies Launchers Lies Lightning Lords Losers Luck
            Machines Mages Makers Maniacs Mashers Masters Men Mongers Monks Monsters Morphers Mummies Nerds Ninjas Nitros Nomads Oilers
            Ones Ornaments Paladins Pawns Phantoms Pirates Prowlers Punishers Pushrods Queens Raiders Railguns Reapers Revers Riders
            Rippers Robots Rodders Rooks Runners Sabers Sacks Sages Saints Screamers Secrets Seekers Seekers Shamans Sharks Shields
            Shifters Shredders Slammers Slayers Slicks Slingers Smashers Smugglers Snipers Soldiers Sorcerers Spark Speed Spinners
            Spitters Spooks Squad Stallions Stars Starters Stones Summoners Swords Tanks Tarts Templars Terrors Thieves Thoughts Thunder
            Titans Trees Tridents Truth Tuners Units Victory Vikings Warriors Wizards Wolves Women Wrenches Zombies
            """
        );

    /// <summary>
    /// Line breaks in a raw string are those of the source file. Only the space and '\n' separate
    /// words, so the file needs plain '\n' line ends; with "\r\n" the last word of each line but
    /// the final one would keep a '\r'. Dropping empty entries means that a doubled space or a
    /// blank line adds no empty word. Words are neither sorted nor compared, so the arrays follow
    /// the order of the text.
    /// </summary>
    private static string[] Split(string words) => words.Split([' ', '\n'], StringSplitOptions.RemoveEmptyEntries);
}
