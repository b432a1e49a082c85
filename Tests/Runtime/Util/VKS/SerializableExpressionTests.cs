/*
 * Checks how a stored formula yields values: from plain text, with variables passed in, after its
 * JSON is overwritten, and as a condition kept in reverse Polish form. Text that cannot be
 * evaluated is expected to give NaN, zero or false instead of an exception. Results are read
 * through GetValue or Evaluate, and the stored form through JsonRecord or ToJSON.
 */
using Engine.Json;
using Lattix.Util.VKS;

namespace Tests.Runtime.Util.VKS;

public class SerializableExpressionTests
{
    [Theory]
    [InlineData("2.5", 2, 2.5, true)]
    [InlineData("3.5", 4, 3.5, true)]
    [InlineData(" ", 0, 0.0, false)]
    [InlineData("(", 0, double.NaN, false)]
    [InlineData("Math.PI = 3", 0, double.NaN, false)]
    [InlineData("\"7\"", 7, 7.0, null)]
    public void Values_convert_to_what_the_caller_wants(string text, int whole, double number, bool? truth)
    {
        SerializableExpression formula = text;
        // Halves go to the even neighbour when an int is wanted, so 2.5 gives 2 and 3.5 gives 4.
        // Broken text gives NaN as a double but 0 as an int.
        Assert.Equal((whole, number, (float)number), (formula.GetValue<int>(), formula.GetValue<double>(), formula.GetValue<float>()));
        if (truth is not null)
            Assert.Equal(truth, formula.GetValue<bool>(new EvaluatorVariables()));
    }

    [Fact]
    public void A_formula_learns_the_types_of_the_values_it_first_meets()
    {
        SerializableExpression formula = "$weight * 2";
        // The same instance is used for the next two calls, so the NaN from the unbound $weight
        // must not stick once a value is passed.
        Assert.Equal(double.NaN, formula.GetValue<double>());
        Assert.Equal(20.0, formula.GetValue<double>(("$weight", 10.0)));
        Assert.Equal(6, formula.GetValue<int>(("$weight", 3.0)));
        Assert.Equal("12", new SerializableExpression("\"\" + $a + $b").GetValue<string>(("$a", 1.0), ("$b", "2")));
    }

    [Fact]
    public void A_value_that_cannot_be_converted_is_logged()
    {
        using var test = new TestWorld();
        test.ExpectError("InvalidCastException");
        Assert.Equal(0.0, new SerializableProgram("x = 1;").GetValue<double>(new EvaluatorVariables()));
        Assert.Single(test.LogLines);
    }

    [Fact]
    public void Stored_formulas_read_back_and_compare_by_their_text()
    {
        var formula = new SerializableExpression("1 + 1");
        Assert.Equal(2.0, formula.GetValue());
        // The formula has already been evaluated once, so anything kept from the old text would
        // show up below as 2.
        JsonRecord.Overwrite(formula, new JsonMap { ["expr"] = "3" });
        Assert.Equal(3.0, formula.GetValue());
        Assert.Equal(new SerializableExpression("3"), formula);
        Assert.False(formula.Equals((object)new SerializableProgram("3")));
        Assert.Equal("{\"expr\":\"3\"}", JsonRecord.Write(formula));
    }

    [Theory]
    [InlineData("{}", null, true)]
    [InlineData("{\"evaluator\":\"1 + 1\"}", "1 1 +", true)]
    [InlineData("{\"evaluator\":\"a > 1\",\"_internal_rpn\":\"0\"}", "a 1 >", true)]
    [InlineData("{\"_internal_rpn\":\"a 1 <\"}", "a 1 <", false)]
    [InlineData("{\"evaluator\":\"1 +\"}", "1 +", false)]
    [InlineData("{\"evaluator\":\"Infinity\"}", "Infinity", true)]
    public void Conditions_are_stored_in_reverse_polish_form(string json, string? rpn, bool holds)
    {
        // With a at 2, "a > 1" holds and "a 1 <" does not. The infix text wins over a stored
        // _internal_rpn of "0", and the unfinished "1 +" is kept as written but evaluates to
        // false.
        var condition = new Conditional((JsonMap)JsonText.Parse(json)!) { ConditionalVariables = new EvaluatorVariables { ["a"] = 2.0 } };
        Assert.Equal(holds, condition.Evaluate());
        Assert.Equal(rpn, condition.ToJSON().GetValueOrDefault("_internal_rpn"));
        Assert.Equal(condition, new Conditional(condition.ToJSON()));
    }
}
