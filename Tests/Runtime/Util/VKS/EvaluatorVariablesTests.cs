/*
 * Checks the variables and context values that formulas read. EvaluatorVariables holds both, and
 * formulas see it as the context passed to GetValue; a global instance carries the built-in
 * variables. Some variables are themselves formulas or functions, so their value depends on who
 * reads them. Evaluate is the common path from text to number, while the indexer reads a variable
 * directly, without a reader's context.
 */
using Lattix.Util.Time;
using Lattix.Util.VKS;
using Lattix.Util.VKS.Parser;

namespace Tests.Runtime.Util.VKS;

public class EvaluatorVariablesTests
{
    [Theory]
    [InlineData("", "Zero-length variable name.")]
    [InlineData("2x", "Variable names must start with a letter or underscore.")]
    [InlineData("a b", "cannot contain any of the following characters: \" @~!%^&*()-+=/<>|,\"")]
    [InlineData("a-b", "cannot contain any of the following characters")]
    public void Names_that_formulas_could_not_write_are_refused(string name, string message) =>
        Assert.Contains(message, Assert.Throws<ArgumentException>(() => new EvaluatorVariables { [name] = 1.0 }).Message);

    [Fact]
    public void Built_in_variables_are_reserved_in_the_global_context_alone()
    {
        var global = EvaluatorVariables.Instance;
        Assert.Contains("The variable name Math.PI is reserved.", Assert.Throws<ArgumentException>(() => global["Math.PI"] = 3.0).Message);
        Assert.Throws<ArgumentException>(() => global.RemoveVariable("Time.Hour"));
        // A separate context may store the reserved name, but a formula still gets the built-in
        // value.
        var own = new EvaluatorVariables { ["Math.PI"] = 3.0 };
        Assert.Equal((3.0, Math.PI), (own["Math.PI"], Evaluate("Math.PI", own)));

        global["own"] = 1.0;
        global.SetContextValue("$own", "value");
        // Clear removes added variables and context values and keeps the built-in ones.
        global.Clear();
        Assert.False(global.HasVariable("own") || global.HasContextValue("$own"));
        Assert.True(global.HasVariable("Time.Hour"));
    }

    [Fact]
    public void A_formula_variable_sees_the_variables_of_whoever_reads_it()
    {
        var template = new EvaluatorVariables { { "y", "x * 2" } };
        var context = new EvaluatorVariables(template) { ["x"] = 3.0 };
        // The formula copied from the template uses the reader's x: 3 * 2 = 6. Through the indexer
        // no reader is passed, so x counts as 0.
        Assert.Equal(6.0, Evaluate("y", context));
        Assert.Equal(0.0, context["y"]);

        // A missing x would read as 0, so the -1 shows that the indexer hands over a null reader.
        context.SetVariable("z", (ref EvaluatorVariables? reader) => reader?["x"] ?? -1.0);
        Assert.Equal((3.0, -1.0), (Evaluate("z", context), context["z"]));
    }

    [Fact]
    public void A_variable_that_refers_to_itself_ends()
    {
        using var test = new TestWorld();
        // Reading a needs b, which needs a again. The inner a counts as 0, so the result is 0 + 1,
        // with one log line for the loop.
        Assert.Equal(1.0, Evaluate("a", new EvaluatorVariables { { "a", "b + 1" }, { "b", "a" } }));
        Assert.Equal("loop detected evaluating variable \"a\"", Assert.Single(test.LogLines).Text);
    }

    /// <summary>
    /// Each variable reads the next one twice, so 60 steps would mean 2 to the power of 60 reads.
    /// There is no loop to detect; the evaluation has to be stopped by a limit.
    /// </summary>
    [Fact]
    public void Variables_that_double_their_work_at_every_step_end_in_an_error()
    {
        var context = new EvaluatorVariables();
        for (var i = 0; i < 60; i++)
            context.SetVariable($"v{i}", $"v{i + 1} + v{i + 1}");
        Assert.Throws<TimeoutException>(() => Evaluate("v0", context));
    }

    [Fact]
    public void Assigned_text_is_a_formula_with_the_types_of_the_context()
    {
        var context = new EvaluatorVariables { ["x"] = 5.0 };
        context.SetContextValue("$weight", 100.0);
        // The assignment stores the formula and itself yields 0. Later reads compute 5 * 100 and,
        // once x has changed, 7 * 100.
        Assert.Equal(0.0, Evaluate("y = \"x * $weight\"", context));
        Assert.Equal(500.0, Evaluate("y", context));
        Assert.Equal("\"x * $weight\"; 0", context.GetVariable("y")!.ToString());

        context["x"] = 7.0;
        Assert.Equal(700.0, Evaluate("y", context));
        // An equation without variables is reduced to its result at once.
        Assert.Equal("6", VariableValue.ParseEquation("2*3").ToString());
    }

    [Fact]
    public void Context_values_convert_or_give_the_default()
    {
        var context = new EvaluatorVariables();
        context.SetContextValue("$text", "12");
        Assert.Equal(
            (12.0, DayOfWeek.Sunday),
            (context.GetContextValue<double>("$text"), context.GetContextValue("$missing", DayOfWeek.Sunday))
        );
        // Text that can't become the requested type gives the type's default, here null. A missing
        // value reports object as its type.
        Assert.Null(context.GetContextValue<IDisposable>("$text"));
        Assert.Equal((typeof(string), typeof(object)), (context.GetContextValueType("$text"), context.GetContextValueType("$missing")));

        // Once the last value is removed the whole collection reads as null, not as empty.
        context.RemoveContextValue("$text");
        Assert.Null(context.GetAllContextValues());
    }

    [Fact]
    public void Variables_keep_their_order_and_values_through_growth_and_removal()
    {
        var context = new EvaluatorVariables();
        for (var i = 0; i < 100; i++)
            context[$"v{i}"] = i;
        // Removing every third name leaves 66 entries with gaps between them. The copy must list
        // them in the order they were added, and lookups must still find each one.
        for (var i = 0; i < 100; i += 3)
            context.RemoveVariable($"v{i}");

        var expected = Enumerable.Range(0, 100).Where(static i => i % 3 != 0).ToArray();
        Assert.Equal(expected, new EvaluatorVariables(context).Select(static variable => (int)variable.Value.CurrentValue));
        Assert.All(expected, i => Assert.Equal(i, context[$"v{i}"]));
        // A removed name reads as 0 and does not throw.
        Assert.Equal(0.0, context["v3"]);
    }

    [Fact]
    public void The_calendar_reads_the_game_clock()
    {
        using var test = new TestWorld();
        var now = GameTime.Now;
        var date = (now.Year * 10000) + (now.Month * 100) + now.Day;
        // The first variable carries the time as its fraction, so 14:30:00 adds 0.143000.
        // Subtracting it leaves the date number. The upper bound leaves room for a day change
        // between the two clock reads.
        Assert.InRange(Evaluate("Time.YYYYMMDD.HHMMSS - Time.HHMMSS / 1000000", null), date - 0.0001, date + 1.0);
        Assert.Equal((int)now.DayOfWeek, Evaluate("Time.DayOfWeek", null));
        // Adding or removing a built-in name under Time. changes this count, which then has to be
        // adjusted.
        Assert.Equal(
            39,
            EvaluatorVariables.Instance.Count(static variable => variable.Key.StartsWith("Time.", StringComparison.Ordinal)) - 4
        );
    }

    /// <summary>
    /// Built-in variables need no context, so null is allowed here.
    /// </summary>
    private static double Evaluate(string formula, EvaluatorVariables? context) =>
        ExpressionParser.ParseInfixToExpression<double>(formula, logErrors: false).GetValue(context);
}
