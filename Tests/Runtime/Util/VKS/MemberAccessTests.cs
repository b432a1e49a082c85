/*
 * Checks how formulas reach .NET objects through members, indexers, method calls and type names.
 * The static constructor opens Car and Wheel to formulas once, then each test instance fills a
 * context with objects under $ names and maps the name Car. Parsing has to happen while the scope
 * from RememberContextValueTypes is open, because members are looked up by the types of the
 * context values; Evaluate and the tests that parse for themselves all follow that order. Hidden
 * is left unregistered, and the refusal cases depend on it.
 */
using System.Globalization;
using Lattix.Util.VKS;
using Lattix.Util.VKS.Parser;

namespace Tests.Runtime.Util.VKS;

public sealed class MemberAccessTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance for each test case, so assignments made by one formula do not
    /// reach the car or context of another.
    /// </summary>
    private readonly Car car = new();
    private readonly EvaluatorVariables context = new();

    /// <summary>
    /// A static constructor runs once, before the first instance exists, so the registrations are
    /// in place for every case. Registering a further type here would open it to formulas in the
    /// refusal cases too.
    /// </summary>
    static MemberAccessTests()
    {
        ScriptTypes.Register(typeof(Car));
        ScriptTypes.Register(typeof(Wheel));
    }

    public MemberAccessTests()
    {
        // The mapping lets a formula name the type itself, as in Car=>$new(7); objects already in
        // the context are reached without it.
        TypeFinder.MapType("Car", typeof(Car));
        context.SetContextValue("$car", car);
        context.SetContextValue("$hidden", new Hidden());
        // Wheel is a struct, so the context holds it boxed. An assignment to $wheel->Size has to
        // change that box and not an unboxed copy.
        context.SetContextValue("$wheel", new Wheel { Size = 17 });
        context.SetContextValue("$table", new Dictionary<string, double> { ["a"] = 2.0 });
    }

    /// <summary>
    /// TypeFinder is static, so namespaces added by one test would otherwise still be searched in
    /// the next and could make names ambiguous.
    /// </summary>
    public void Dispose() => TypeFinder.ClearAssemblyNamespaces();

    /// <summary>
    /// Indexes lose their fraction: 1.9 reads entry 1, -0.5 reads entry 0, and NaN also counts as
    /// 0. An index out of range, a null array or an absent key gives 0 instead of an exception.
    /// Booleans read as 1 or 0. The constant 4 is accepted for the int parameter of Twice, but the
    /// float member Speed is not, and that call yields NaN.
    /// </summary>
    [Theory]
    [InlineData("$car->Speed", 1.5)]
    [InlineData("$car->IsReady == 1", 1.0)]
    [InlineData("$car->Day == $car->Day", 1.0)]
    [InlineData("$car->Gears[1.9]", 2.0)]
    [InlineData("$car->Gears[-0.5]", 1.0)]
    [InlineData("$car->Gears[NaN]", 1.0)]
    [InlineData("$car->Gears[3]", 0.0)]
    [InlineData("$car->Gears[-1]", 0.0)]
    [InlineData("$car->NoGears[0]", 0.0)]
    [InlineData("$car->Gears->Length", 3.0)]
    [InlineData("$car->Parts->Count + $car->Parts[1]", 22.0)]
    [InlineData("$table[\"a\"] + $table[\"b\"]", 2.0)]
    [InlineData("$car->Wheel->Size", 15.0)]
    [InlineData("$car=>$Twice(4)", 8.0)]
    [InlineData("$car=>$Twice($car->Speed)", double.NaN)]
    [InlineData("Car=>$new(7)->Speed", 7.0)]
    [InlineData("Math=>$Max(3, $car->Speed)", 3.0)]
    [InlineData("Math->PI", Math.PI)]
    [InlineData("{float}$car->Missing", 0.0)]
    public void Formulas_read_the_objects_of_their_context(string formula, double value) => Assert.Equal(value, Evaluate(formula));

    /// <summary>
    /// Formulas compute in double while Speed is a float, so each store has to narrow. All three
    /// rows reach 2.5; in the last, IsReady adds 1 to 1.5.
    /// </summary>
    [Theory]
    [InlineData("$car->Speed = 2.5")]
    [InlineData("$car->Speed += 1")]
    [InlineData("$car->Speed = $car->Speed + $car->IsReady")]
    public void Numbers_are_stored_in_the_width_of_the_member(string formula)
    {
        Assert.Equal(2.5, Evaluate(formula));
        Assert.Equal(2.5f, car.Speed);
    }

    [Fact]
    public void Places_of_every_kind_can_be_assigned_to()
    {
        // Comma-separated assignments run from left to right. Year drops the fraction and becomes
        // 2, and writing to Gears[3], past the end of three entries, changes nothing and does not
        // throw. Wheel->Size has to reach the struct stored in the car, not a copy of it.
        Evaluate("$car->Year = 2.5, $car->Gears[0] = 9, $car->Gears[3] = 9, $car->Wheel->Size = 18, $wheel->Size = 19, $table[\"b\"] = 3");
        // The second ??= finds Name already set and leaves Ada in place. The closing 0 gives
        // Evaluate a number to return; without it the result would be the dictionary, which cannot
        // be converted to double.
        Evaluate("$car->Name ??= \"Ada\", $car->Name ??= \"Bob\", $car->Any = $table, 0");

        Assert.Equal((2, "Ada", 18, 19), (car.Year, car.Name, car.Wheel.Size, context.GetContextValue<Wheel>("$wheel").Size));
        Assert.Same(context.GetContextValue<object>("$table"), car.Any);
        Assert.Equal([9.0, 2.0, 3.0], car.Gears);
        Assert.Equal(5.0, Evaluate("$table[\"a\"] + $table[\"b\"]"));
    }

    /// <summary>
    /// Refusals cover unregistered types, GetType, members without a public setter, type names that
    /// were not opened, and members of Type and string. A new way to reach members needs a row here
    /// as well.
    /// </summary>
    [Theory]
    [InlineData("$hidden->Secret")]
    [InlineData("$hidden=>$ToString()=>$Length()")]
    [InlineData("$car=>$GetType()")]
    [InlineData("$car->ReadOnly = 1")]
    [InlineData("$car->InitOnly = 1")]
    [InlineData("$car->InternalSetter = 1")]
    [InlineData("{System.IO.File}$car")]
    [InlineData("System.IO.File=>$ReadAllText(\"/etc/hostname\")")]
    [InlineData("System.Diagnostics.Process=>$Start(\"ls\")")]
    [InlineData("Environment=>$Exit(1)")]
    [InlineData("\"a\"=>$PadLeft(1000000000)")]
    [InlineData("@getType(\"System.IO.File\")->Name")]
    [InlineData("@getType(\"Car\")->Assembly")]
    public void Whatever_was_not_opened_to_formulas_is_out_of_reach(string formula)
    {
        using var types = ExpressionParser.RememberContextValueTypes(context);
        var expression = ExpressionParser.ParseInfixToExpression(formula, logErrors: false);
        // Null covers both outcomes: the parser may return no expression, or an expression may
        // evaluate to null. The test does not fix the stage at which access is refused.
        Assert.Null(expression?.GetValue(context));
    }

    /// <summary>
    /// These warnings appear during parsing, since nothing here is evaluated, so member and method
    /// names are already resolved against the remembered types at that point. {0} stands for the
    /// full name of Car.
    /// </summary>
    [Theory]
    [InlineData("Car->Speed", "Field {0}.Speed is not static")]
    [InlineData("Car->Year", "Property {0}.Year is not static")]
    [InlineData("$car->Missing", "Could not find member {0}.Missing")]
    [InlineData("$car->5", "Field name (Lattix.Util.VKS.Expressions.ConstantExpression`1[System.Double]) is not a variable expression")]
    [InlineData(
        "$car=>5",
        "Attempting to call Lattix.Util.VKS.Expressions.ConstantExpression`1[System.Double] which is not a method, on $car"
    )]
    [InlineData("$car=>$Fly(1,\"a\")", "Fly(System.Double,System.String) not found on {0}")]
    [InlineData("Plane=>$Fly()", "Unknown type Plane")]
    [InlineData("$car=>$Make()", "Generic method T Make[T]() must be called with generic arguments")]
    [InlineData("$car=>$Make<int,int>()", "Invalid number of generic arguments [int,int] for T Make[T]() on {0}.")]
    [InlineData("$car=>$Make<File>()", "Unknown generic type File")]
    [InlineData("$car=>$Twice<int>(1)", "Ignoring generic arguments for non-generic method Double Twice(Int32)")]
    public void The_log_says_what_was_not_found(string formula, string warning)
    {
        using var test = new TestWorld();
        using var types = ExpressionParser.RememberContextValueTypes(context);
        ExpressionParser.ParseInfixToExpression(formula, logErrors: true);
        // The first line is compared because it names the cause; later stages may add lines of
        // their own after it.
        Assert.Equal(warning.Replace("{0}", typeof(Car).FullName), test.LogLines.First().Text);
    }

    /// <summary>
    /// Two types called Timer are registered, and the order of the namespaces passed in decides
    /// which wins. Namespaces that cannot be found are returned through missing.
    /// </summary>
    [Fact]
    public void A_name_found_in_several_namespaces_means_the_first()
    {
        using var test = new TestWorld();
        ScriptTypes.Register(typeof(System.Timers.Timer), "Interval");
        ScriptTypes.Register(typeof(System.Threading.Timer), "ActiveCount");
        TypeFinder.AddAssemblyNamespaces(["System.Timers", "System.Threading", "Nowhere"], out var missing);

        Assert.Equal(["Nowhere"], missing);
        Assert.Equal(typeof(System.Timers.Timer), TypeFinder.FindTypeByName("Timer", logWarnings: true));
        Assert.Equal(
            "Type \"Timer\" found in multiple namespaces: \"System.Timers.Timer\", \"System.Threading.Timer\". Using \"System.Timers.Timer\"",
            Assert.Single(test.LogLines).Text
        );
        // Array suffixes are peeled off down to the element type, so int[][] is found, and an
        // unknown element type makes the whole name null.
        Assert.Equal((typeof(int[][]), null), (TypeFinder.FindTypeByName("int[][]"), TypeFinder.FindTypeByName("Unknown[]")));
    }

    /// <summary>
    /// The result is the nearest type that both sides fit: int and double meet at ValueType, below
    /// object. If one side already is a base or an interface of the other, it is the answer itself,
    /// and null yields to the other type.
    /// </summary>
    [Fact]
    public void The_most_specific_type_of_two()
    {
        Assert.Equal(typeof(object), TypeFinder.FindSharedType(typeof(double), typeof(string)));
        Assert.Equal(typeof(ValueType), TypeFinder.FindSharedType(typeof(int), typeof(double)));
        Assert.Equal(typeof(Exception), TypeFinder.FindSharedType(typeof(SystemException), typeof(Exception)));
        Assert.Equal(typeof(IComparable), TypeFinder.FindSharedType(typeof(IComparable), typeof(string)));
        Assert.Equal(typeof(string), TypeFinder.FindSharedType(null, typeof(string)));
    }

    /// <summary>
    /// Callers can compare any numeric outcome as a double. The types scope stays open until the
    /// method returns, so it covers parsing as well as evaluation.
    /// </summary>
    private double Evaluate(string formula)
    {
        using var types = ExpressionParser.RememberContextValueTypes(context);
        var value = ExpressionParser.ParseInfixToExpression(formula, logErrors: false)?.GetValue(context);
        // A boxed double is taken as it is; anything else goes through Convert, which turns true
        // into 1 and null into 0. A formula that yields nothing, or does not parse, therefore
        // comes out as 0.
        return value as double? ?? Convert.ToDouble(value, CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Being a value type matters: reading it through a field or a box gives a copy, which is what
    /// the assignments to Size have to cope with.
    /// </summary>
    public struct Wheel
    {
        public int Size;
    }

    /// <summary>
    /// The members cover the kinds a formula can meet. ReadOnly, InitOnly and InternalSetter each
    /// lack a public setter in a different way, NoGears stays null, and the constructor parameter
    /// is what Car=&gt;$new(7) fills.
    /// </summary>
    public class Car(double speed = 1.5)
    {
        public readonly int ReadOnly;
        public float Speed = (float)speed;
        public Wheel Wheel = new() { Size = 15 };
        public object? Any;

        public int Year { get; set; }

        public int InitOnly { get; init; }

        public int InternalSetter { get; internal set; }

        public bool IsReady { get; set; } = true;

        public string? Name { get; set; }

        public DayOfWeek Day { get; set; }

        public double[] Gears { get; set; } = [1.0, 2.0, 3.0];

        public double[]? NoGears { get; set; }

        public List<double> Parts { get; set; } = [10.0, 20.0];

        public double Twice(int number) => number * 2.0;

        /// <summary>
        /// The type parameter appears in no argument, so it cannot be inferred and has to be
        /// written in the call, as in $Make&lt;int&gt;().
        /// </summary>
        public T? Make<T>() => default;
    }

    /// <summary>
    /// ToString returns the secret too, so a call to it on an unregistered object would give the
    /// value away just as reading the property would.
    /// </summary>
    public class Hidden
    {
        public string Secret { get; set; } = "secret";

        public override string ToString() => Secret;
    }
}
