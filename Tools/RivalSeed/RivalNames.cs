/*
 * Makes up names for rivals from fixed word lists, using the caller's random source. Draw calls
 * Invent only as names are taken and skips repeats, so a caller must limit how many it takes.
 */
using Lattix.Util.Collections;

namespace Tools.RivalSeeding;

/// <summary>Invented names, as players would choose them.</summary>
internal static class RivalNames
{
    /// <summary>
    /// Split without arguments cuts at every single blank or line break, so a doubled space would
    /// add an empty name.
    /// </summary>
    private static readonly string[] Given = """
        Ada Alby Anouk Arlo Bex Bodie Cal Cleo Dara Dex Dot Edda Enzo Faye Finn Gus Hana Hollis Ida Ike Imke Jo Juno Kaz Kit Lark Lenz Lou
        Mabel Mila Milo Nell Nico Odile Oskar Pia Pip Quill Rafa Remy Rue Sami Sol Tam Tess Ugo Una Vic Wren Yuri Zadie Zeke
        """.Split();

    private static readonly string[] Family = """
        Ashgrove Axlerod Backfire Blacktop Brakewell Burnside Camshaw Cinder Clutchley Coilman Dashwick Dunmarsh Flintlock Foxglove Gasket
        Gearhart Halfshaft Hotwire Kettleby Lugnut Manifold Marrow Nightjar Oakhollow Overrev Pinion Quickfoot Rattler Redline Rimrock
        Saltmarsh Skidmore Slickwater Sparrowgap Sprocket Tailwind Tappet Tarbuck Thistledown Torque Treadwell Vane Wheelock Whitewall
        """.Split();

    private static readonly string[] Moods =
        "Angry Dusty Early Hungry Late Lazy Loose Loud Lucky Rusty Salty Sleepy Smoky Tiny Wild".Split();

    private static readonly string[] Things =
        "Badger Biscuit Comet Ferret Goose Heron Kettle Moth Mule Otter Piston Radish Spanner Toad".Split();

    /// <summary>An endless row in which no name comes twice.</summary>
    public static IEnumerable<string> Draw(Random random) => Enumerable.InfiniteSequence(0, 1).Select(_ => Invent(random)).Distinct();

    /// <summary>
    /// Of ten equally likely numbers, seven give a first and last name, two a mood joined to a
    /// thing, and one a lower-case thing with a number from 7 to 99, such as otter_42.
    /// </summary>
    private static string Invent(Random random) =>
        random.Next(10) switch
        {
            < 7 => $"{Given.RandomElement(random)} {Family.RandomElement(random)}",
            < 9 => $"{Moods.RandomElement(random)}{Things.RandomElement(random)}",
            _ => $"{Things.RandomElement(random)!.ToLowerInvariant()}_{random.Next(7, 100)}",
        };
}
