/*
 * Checks how objects are turned into JSON and back by reflection, and how such records are
 * compared, validated and judged worth keeping. The serializer and deserializer work on the nested
 * classes below, some of which extend ReflectionSerializable and some of which are plain. Many
 * tests compare whole texts, so the order, names and initial values of the members in those
 * classes are part of what is expected. The validation log is static, and the test that reads it
 * clears it before and after use.
 */
using Engine.Json;
using Lattix.Saving.Serialization;
using Lattix.Util.Json;
using Lattix.Util.VKS;

namespace Tests.Runtime.Saving.Serialization;

public class StoredRecordTests
{
    /// <summary>
    /// Records store the number and not the name, so a changed value here changes the expected
    /// texts.
    /// </summary>
    private enum Gear
    {
        Neutral = 0,
        First = 1,
    }

    [Fact]
    public void A_record_is_written_member_by_member_and_read_back()
    {
        // The values are picked for their stored form. 1.5 seconds become 15000000 ticks of 100
        // ns, and 0.1f shows its widened double value. The keys 3 and 1 are out of order to show
        // that insertion order is kept. BoughtAt has no kind, yet is written with a Z and comes
        // back as UTC.
        var car = new Car
        {
            Name = "Old Penny",
            Gear = Gear.First,
            BoughtAt = new DateTime(2024, 3, 5, 14, 7, 9, 500),
            Wear = TimeSpan.FromSeconds(1.5),
            Wins = { [3] = "third", [1] = "first" },
            Tags = { "street", "first" },
            Engine = new Engine { Power = 0.1f },
        };

        var json = ReflectionSerializer.SerializeToJSON(car);
        var read = ReflectionDeserializer.DeserializeFromJSON<Car>(json)!;

        // The private field gears comes last although it is declared first, because fields follow
        // properties. Its value 4 also shows that the getter of Gears was not run, as that would
        // have raised it.
        Assert.Equal(
            """
            {"Name":"Old Penny","BoughtAt":"2024-03-05T14:07:09.5Z","Gear":1,"Wear":15000000,"Engine":{"Power":0.10000000149011612},
            "Wins":[{"Key":3,"Value":"third"},{"Key":1,"Value":"first"}],"Tags":["street","first"],"Id":0,"gears":4}
            """.ReplaceLineEndings(""),
            json
        );
        Assert.Equal(json, ReflectionSerializer.SerializeToJSON(read));
        Assert.Equal(DateTimeKind.Utc, read.BoughtAt.Kind);
        // Comparing the object with itself would report a difference if Gears were included, since
        // two reads of it give two values.
        Assert.False(read.DiffersFrom(read));
    }

    [Fact]
    public void What_a_newer_game_has_stored_survives()
    {
        // Car has no member Turbo. Its value must be kept with its nested structure and is written
        // after the known members, so that an older game does not lose it.
        const string json = """{"Name":"Old Penny","Turbo":{"Bar":[1,2.5]},"Tags":["a"]}""";

        var read = ReflectionDeserializer.DeserializeFromJSON<Car>(json)!;

        Assert.EndsWith(""","Id":0,"gears":4,"Turbo":{"Bar":[1,2.5]}}""", ReflectionSerializer.SerializeToJSON(read));
    }

    [Fact]
    public void Texts_that_are_parsed_at_their_first_use_are_stored_without_the_result()
    {
        const string json = """{"Price":{"expr":"1 + 2"},"Look":{"color":"red"},"Others":{"a":"x","b":5,"c":true,"d":[1]}}""";

        var read = ReflectionDeserializer.DeserializeFromJSON<Offer>(json)!;

        // Both members are used before the object is stored again. The expected text is the input,
        // so neither the computed 3 nor the parsed map may slip into it.
        Assert.Equal((3, "red"), (read.Price!.GetValue<int>(), read.Look!.Object["color"]));
        Assert.Equal(json, ReflectionSerializer.SerializeToJSON(read));
    }

    [Fact]
    public void Only_required_members_must_be_there()
    {
        // Name may be neither absent when reading nor null when writing. The two optional flags
        // lift this: the null name is left out, and a null for Tags leaves an empty list.
        var missing = Assert.Throws<InvalidDataException>(() => ReflectionDeserializer.DeserializeFromJSON<Car>("{}"));
        var unset = Assert.Throws<InvalidOperationException>(() => ReflectionSerializer.SerializeToJSON(new Car { Name = null! }));
        var read = ReflectionDeserializer.DeserializeFromJSON<Car>("""{"Tags":null}""", allowInconsistentData: true)!;

        Assert.Equal("No serialized value for Name in Car", missing.Message);
        Assert.StartsWith("Required member Name of type", unset.Message);
        Assert.DoesNotContain("Name", ReflectionSerializer.SerializeToJSON(new Car { Name = null! }, allDataOptional: true));
        Assert.Empty(read.Tags);
    }

    /// <summary>
    /// Name and Tags are present in each row, so a missing member cannot be the cause of the
    /// exception. The rows cover an enum name in the wrong case, a number too large for int, values
    /// of the wrong kind, and a dictionary key that occurs twice.
    /// </summary>
    [Theory]
    [InlineData("""{"Name":"a","Tags":[],"Gear":"first"}""")]
    [InlineData("""{"Name":"a","Tags":[],"Id":99999999999}""")]
    [InlineData("""{"Name":"a","Tags":[],"Id":true}""")]
    [InlineData("""{"Name":"a","Tags":7}""")]
    [InlineData("""{"Name":"a","Tags":[],"Engine":"v8"}""")]
    [InlineData("""{"Name":"a","Tags":[],"Wins":[{"Key":1},{"Key":1}]}""")]
    public void A_value_that_does_not_fit_is_invalid_data(string json) =>
        Assert.Throws<InvalidDataException>(() => ReflectionDeserializer.DeserializeFromJSON<Car>(json));

    [Fact]
    public void Sets_and_plain_objects_compare_by_their_contents()
    {
        // The three comparisons change one thing at a time: the order in the set, which does not
        // matter, then a missing tool, then the text of Sign. Sign has no comparison of its own,
        // so two instances with equal text must be compared by their members.
        var record = new Workshop
        {
            Tools = ["jack", "wrench"],
            Sign = new Sign { Text = "Open" },
        };

        Assert.False(
            record.DiffersFrom(
                new Workshop
                {
                    Tools = ["wrench", "jack"],
                    Sign = new Sign { Text = "Open" },
                }
            )
        );
        Assert.True(
            record.DiffersFrom(
                new Workshop
                {
                    Tools = ["wrench"],
                    Sign = new Sign { Text = "Open" },
                }
            )
        );
        Assert.True(
            record.DiffersFrom(
                new Workshop
                {
                    Tools = ["jack", "wrench"],
                    Sign = new Sign { Text = "Closed" },
                }
            )
        );
        Assert.False(new Workshop().HasNontrivialData());
    }

    /// <summary>
    /// Halves round to even, so 2.5 gives 2 and 3.5 gives 4. A number without a name in Gear is
    /// kept as it is. The set drops the second 2, while the sequence and the queue keep it.
    /// </summary>
    [Theory]
    [InlineData("2.5", typeof(int), 2)]
    [InlineData("3.5", typeof(int), 4)]
    [InlineData("7", typeof(int?), 7)]
    [InlineData("7", typeof(float), 7f)]
    [InlineData("7", typeof(string), "7")]
    [InlineData("true", typeof(string), "True")]
    [InlineData("\"12\"", typeof(int), 12)]
    [InlineData("\"x\"", typeof(char), 'x')]
    [InlineData("9", typeof(Gear), (Gear)9)]
    [InlineData("\"First\"", typeof(Gear), Gear.First)]
    [InlineData("1", typeof(Gear?), Gear.First)]
    [InlineData("[2, 1, 2]", typeof(HashSet<int>), new[] { 2, 1 })]
    [InlineData("[2, 1, 2]", typeof(IEnumerable<long>), new[] { 2L, 1L, 2L })]
    [InlineData("[2, 1, 2]", typeof(Queue<int>), new[] { 2, 1, 2 })]
    public void Values_turn_into_the_wanted_type(string json, Type type, object expected) =>
        Assert.Equal(expected, new ReflectionDeserializer(new JsonMap()).DeserializeObject(JsonText.Parse(json), type));

    /// <summary>
    /// The offset is taken off the clock time: 16:07:09 at +02:00 is 14:07:09 in UTC.
    /// </summary>
    [Theory]
    [InlineData("2024-03-05T14:07:09Z")]
    [InlineData("2024-03-05T16:07:09+02:00")]
    public void Dates_are_read_in_utc(string text) =>
        Assert.Equal(
            new DateTime(2024, 3, 5, 14, 7, 9, DateTimeKind.Utc),
            new ReflectionDeserializer(new JsonMap()).DeserializeObject(text, typeof(DateTime))
        );

    /// <summary>
    /// Axles and Load belong to Truck, Seats and Wheels to Vehicle. Kind goes first and declaring
    /// class second, so the inherited property Seats still precedes Truck's own field Load.
    /// </summary>
    [Fact]
    public void Properties_come_before_fields_and_own_members_before_inherited_ones() =>
        Assert.Equal(["Axles", "Seats", "Load", "Wheels"], ReflectionInclusionStrategy.Instance.GetMembers(typeof(Truck)).Keys);

    [Fact]
    public void Differences_have_paths()
    {
        // The first car differs in Tags and Id, the second is gone, and Cash loses "b" and gains
        // "c". Id must not show up in the result, because its attribute excludes it.
        var (before, after) = (new Garage(), new Garage());
        before.Cars.AddRange([new Car { Name = "a" }, new Car { Name = "b" }]);
        after.Cars.Add(
            new Car
            {
                Name = "a",
                Tags = { "new" },
                Id = 5,
            }
        );
        before.Cash = new() { ["a"] = 1, ["b"] = 2 };
        after.Cash = new() { ["a"] = 1, ["c"] = 3 };
        var differences = new List<Difference>();

        // The receiver is the later state and the argument the earlier one. EntryToString also
        // gets null for a side that has no entry, hence "none".
        after.CollectDifferences(
            before,
            differences,
            "Game",
            new CollectDifferencesContext { EntryToString = static entry => entry is Car car ? car.Name : $"{entry ?? "none"}" }
        );

        // List entries are addressed by index, dictionary entries by key. Keys of the later state
        // come first, so the added "c" precedes the removed "b"; the equal "a" is not listed.
        Assert.Equal(
            [
                new Difference("Game.Cars.0.Tags.0", "none", "new"),
                new Difference("Game.Cars.1", "b", "none"),
                new Difference("Game.Cash.c", "none", "3"),
                new Difference("Game.Cash.b", "2", "none"),
            ],
            differences
        );
    }

    [Fact]
    public void The_log_tells_why_a_record_is_invalid()
    {
        // The log is shared by all records, so leftovers from earlier calls would break the check
        // of how it starts.
        ReflectionSerializable.ClearValidationLog();
        // A null in the list makes the record invalid. The same list then differs from an empty
        // one, so both messages name Cars, in the order of the two calls.
        var garage = new Garage { Cars = { null! } };

        Assert.False(garage.Validate());
        Assert.True(garage.DiffersFrom(new Garage { Cash = { ["a"] = 1 } }));
        Assert.StartsWith(
            "Validation failed for member Cars of Garage; Member 'Cars' has different value.",
            ReflectionSerializable.ValidationLog
        );
        ReflectionSerializable.ClearValidationLog();
    }

    [Fact]
    public void Only_a_record_with_something_in_it_is_worth_keeping()
    {
        // Trivial means equal to the declared trivial value and not zero: Seats of 2 does not
        // count, while Seats of 0 does.
        Assert.False(new Garage().HasNontrivialData());
        Assert.False(new Garage { Seats = 2 }.HasNontrivialData());
        Assert.True(new Garage { Seats = 0 }.HasNontrivialData());
        Assert.True(new Garage { Cash = { ["a"] = 1 } }.HasNontrivialData());
    }

    private sealed class Car : ReflectionSerializable
    {
        /// <summary>
        /// The initial 4 appears in the expected texts of Car.
        /// </summary>
        private int gears = 4;

        public string Name { get; set; } = "";

        public DateTime BoughtAt { get; set; }

        public Gear Gear { get; set; }

        public TimeSpan Wear { get; set; }

        public Engine? Engine { get; set; }

        [NeverNull]
        public Dictionary<int, string> Wins { get; set; } = [];

        public List<string> Tags { get; set; } = [];

        /// <summary>
        /// Id is stored, but left out when records are compared and when differences are collected.
        /// </summary>
        [IgnoreDifferences]
        [DoNotCollectDifferences]
        public int Id { get; set; }

        /// <summary>
        /// Each read changes the object, which makes an unwanted call by the serializer or the
        /// comparison visible.
        /// </summary>
        [DoNotSerialize]
        public int Gears => gears++;
    }

    private sealed class Workshop : ReflectionSerializable
    {
        public HashSet<string> Tools { get; set; } = [];

        public Sign? Sign { get; set; }
    }

    private sealed class Sign
    {
        public string Text { get; set; } = "";
    }

    /// <summary>
    /// A plain class without the record base, to show that the serializer does not depend on it.
    /// </summary>
    private sealed class Offer
    {
        public SerializableExpression? Price { get; set; }

        public JSONField? Look { get; set; }

        public Dictionary<string, object?> Others { get; set; } = [];
    }

    private sealed class Engine
    {
        public float Power;
    }

    private sealed class Garage : ReflectionSerializable
    {
        public List<Car> Cars { get; set; } = [];

        public Dictionary<string, int> Cash { get; set; } = [];

        [TrivialValue(2)]
        public int Seats { get; set; } = 2;
    }

    private class Vehicle
    {
        public int Wheels = 4;

        public int Seats { get; set; }
    }

    /// <summary>
    /// Together with its base it gives one property and one field at each level, enough to tell the
    /// four ranks of the member order apart.
    /// </summary>
    private sealed class Truck : Vehicle
    {
        public int Load = 1;

        public int Axles { get; set; }
    }
}
