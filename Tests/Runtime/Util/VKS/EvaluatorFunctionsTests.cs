/*
 * Checks the built-in formula functions and the rules for adding new ones. Formulas are parsed to
 * expressions and then evaluated, some against a context of variables. The function table is
 * static and refuses a name that is taken, so each added function must be removed again, even when
 * an assertion fails; Check does this for most tests.
 */
using System.Globalization;
using Lattix.Util.VKS;
using Lattix.Util.VKS.Parser;

namespace Tests.Runtime.Util.VKS;

public class EvaluatorFunctionsTests
{
    [Theory]
    [InlineData("@round(2.5)", 2.0)]
    [InlineData("@round(-2.5)", -2.0)]
    [InlineData("@round(3.5)", 4.0)]
    [InlineData("@roundMult(25, 10)", 20.0)]
    [InlineData("@roundMult(35, 10)", 40.0)]
    [InlineData("@switch(1.9, 10, 20, 30)", 20.0)]
    [InlineData("@switch(-3, 10, 20)", 10.0)]
    [InlineData("@switch(7, 10, 20)", 20.0)]
    [InlineData("@switch(NaN, 10, 20)", 10.0)]
    [InlineData("@pingPong(2.5, 2)", 1.5)]
    [InlineData("@pingPong(4, 2)", 0.0)]
    [InlineData("@repeat(-1, 3)", 2.0)]
    [InlineData("@isInRange(5, 5, 5)", 1.0)]
    [InlineData("@isInRange(NaN, 0, 5)", 0.0)]
    [InlineData("@clamp(5, 10, 0)", 10.0)]
    [InlineData("@lerp(10, 20, 3)", 20.0)]
    [InlineData("@inverseLerp(10, 20, 15)", 0.5)]
    [InlineData("@min(1, NaN)", double.NaN)]
    [InlineData("@log(8, 2)", 3.0)]
    [InlineData("@sign(-4)", -1.0)]
    [InlineData("@isInfinity(-1 / 0)", 1.0)]
    public void Built_in_functions(string formula, double value)
    {
        var expression = ExpressionParser.ParseInfixToExpression<double>(formula, logErrors: true);
        // Constant functions of constant arguments leave a constant expression, which needs no
        // context.
        Assert.True(expression.IsConstant);
        Assert.Equal(value, expression.GetValue());
    }

    /// <summary>
    /// The first five break a rule of spelling. The last is well formed but already belongs to a
    /// built-in function.
    /// </summary>
    [Theory]
    [InlineData("plain", "Function names must begin with an @ followed by at least one other character")]
    [InlineData("@", "Function names must begin with an @")]
    [InlineData("@a$b", "must not contain the '$' special character")]
    [InlineData("@a b", "cannot contain a space character")]
    [InlineData("@a(b", "cannot contain a parenthesis character")]
    [InlineData("@max", "Function@max is already defined")]
    public void Names_that_no_call_could_use_are_refused(string name, string message) =>
        Assert.Contains(
            message,
            Assert.Throws<ArgumentException>(() => EvaluatorFunctions.AddFunction(name, static () => 1.0, constant: true)).Message
        );

    [Fact]
    public void Functions_of_every_shape_can_be_added()
    {
        var calls = 0.0;
        // The two calls give 1 and 2, so the sum of 3 shows that each call really runs.
        Check("@next", () => ++calls, "@next() + @next()", 3.0);
        Check("@length", static (string text) => (double)text.Length, "@length(\"four\")", 4.0);
        Check("@half", static (EvaluatorVariables context, string name) => context[name] / 2.0, "@half(\"x\")", 2.5);
        // A context parameter is supplied by the evaluator and takes no place in the formula: 5 +
        // 5 + 1 = 11.
        Check("@bonus", static (EvaluatorVariables context, double a, double b) => context["x"] + a + b, "@bonus(x, 1)", 11.0);
        // Arguments beyond the third are gathered into the array: 6 + 4 + 5 = 15.
        Check("@sum", static (double a, double b, double c, params double[] more) => a + b + c + more.Sum(), "@sum(1, 2, 3, 4, x)", 15.0);
        // MaxValue is resolved against the parameter's type, here byte, and so means 255.
        Check("@byte", static (byte number, bool flag) => flag ? number : 0, "@byte(MaxValue, true)", 255.0);
        Check(
            "@swap",
            static (ref EvaluatorVariables? context) => (context = new EvaluatorVariables { ["x"] = 9.0 })["x"],
            "@swap() + x",
            18.0
        );
    }

    [Fact]
    public void A_further_argument_of_another_type_fails_only_when_the_call_runs()
    {
        // Parsing accepts the text although the choices are numbers; the cast fails when the
        // selected value is fetched. The integer in the second formula converts without trouble.
        var expression = ExpressionParser.ParseInfixToExpression<double>("@switch(1, 2, \"three\")", logErrors: true);
        Assert.Throws<InvalidCastException>(() => expression.GetValue());
        Assert.Equal(
            3.0,
            ExpressionParser.ParseInfixToExpression<double>("@switch(x, 2, {i}3)", logErrors: true).GetValue(new() { ["x"] = 1.0 })
        );
    }

    /// <summary>
    /// A number too large for a byte and a double variable both give NaN and a log line instead of
    /// an exception.
    /// </summary>
    [Fact]
    public void A_call_with_unfit_arguments_has_no_value()
    {
        using var test = new TestWorld();
        Check("@byte", static (byte number) => (double)number, "@byte(256)", double.NaN);
        Check("@byte", static (byte number) => (double)number, "@byte(x)", double.NaN);
        Assert.All(
            test.LogLines,
            static line => Assert.Equal("Argument type (System.Double) is not valid for the argument specified (System.Byte)", line.Text)
        );
    }

    [Fact]
    public void Functions_that_are_not_constant_are_asked_each_time()
    {
        var calls = 0.0;
        // Registered as not constant, the call is repeated on every read although its arguments
        // are fixed numbers. A folded result would stay at 1.
        EvaluatorFunctions.AddFunction("@count", (double a, double b, double c) => ++calls, constant: false);
        try
        {
            var expression = ExpressionParser.ParseInfixToExpression<double>("@count(1, 2, 3)", logErrors: true);
            Assert.Equal((1.0, 2.0, false), (expression.GetValue(), expression.GetValue(), expression.IsConstant));
        }
        finally
        {
            Assert.True(EvaluatorFunctions.RemoveFunction("@count"));
        }
    }

    [Fact]
    public void Context_values_are_found_with_or_without_their_sign()
    {
        var context = new EvaluatorVariables();
        context.SetContextValue("$name", "Ada");
        Assert.Equal(
            "AdaAda",
            ExpressionParser
                .ParseInfixToExpression<string>("\"\" + @getContextValue(\"name\") + @getContextValue(\"$name\")", logErrors: true)
                .GetValue(context)
        );
    }

    /// <summary>
    /// Registers the function, evaluates the formula with x = 5 and compares the result as a
    /// double, so functions may return other number types. Removal in the finally block lets a
    /// later check use the same name.
    /// </summary>
    private static void Check(string name, Delegate function, string formula, double value)
    {
        EvaluatorFunctions.AddFunction(name, function, constant: false);
        try
        {
            var expression = ExpressionParser.ParseInfixToExpression(formula, logErrors: true);
            Assert.Equal(
                value,
                Convert.ToDouble(expression!.GetValue(new EvaluatorVariables { ["x"] = 5.0 }), CultureInfo.InvariantCulture)
            );
        }
        finally
        {
            EvaluatorFunctions.RemoveFunction(name);
        }
    }
}
