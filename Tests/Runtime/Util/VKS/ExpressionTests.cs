/*
 * Parses formula texts and evaluates them, covering arithmetic, text, comparison, assignment,
 * constant folding and the log. Most tests take one path: ExpressionParser turns the infix text
 * into an expression, and GetValue runs that expression against a set of named variables. The
 * folding and log tests stop after parsing and look at the expression's text or at the captured
 * warnings instead. The shared Variables must keep their values, because expected results are
 * worked out from them; the theory that assigns therefore builds its own set for each case.
 */
using Lattix.Util.VKS;
using Lattix.Util.VKS.Parser;

namespace Tests.Runtime.Util.VKS;

public class ExpressionTests
{
    /// <summary>
    /// Expected results below are computed from x = 5 and half = 0.5. The name none is present but
    /// holds NaN, which is different from a name that is absent, such as missing.
    /// </summary>
    private static readonly EvaluatorVariables Variables = new()
    {
        ["x"] = 5.0,
        ["half"] = 0.5,
        ["none"] = double.NaN,
    };

    /// <summary>
    /// Bit operators work on 32-bit integers: 0xFFFFFFFF reads as -1, 5.9 | 0 drops the fraction,
    /// and 1 &lt;&lt; 33 shifts by 33 &amp; 31 = 1, giving 2. The cast {i} rounds halves to even
    /// instead, so 2.5 and 1.5 both become 2. Power groups from the right: 2 ** (3 ** 2) = 2 ** 9 =
    /// 512. The operator ?: yields its right side when the left is true and 0 otherwise, while ??
    /// replaces an absent variable but keeps a stored NaN.
    /// </summary>
    [Theory]
    [InlineData("2 + 3 * 4", 14.0)]
    [InlineData("x - half", 4.5)]
    [InlineData("-x", -5.0)]
    [InlineData("+.5", 0.5)]
    [InlineData("0x1F", 31.0)]
    [InlineData("-0x10", -16.0)]
    [InlineData("0xFFFFFFFF", -1.0)]
    [InlineData("7 % -3", 1.0)]
    [InlineData("-7 % 3", -1.0)]
    [InlineData("2 ** 3 ** 2", 512.0)]
    [InlineData("5.9 | 0", 5.0)]
    [InlineData("-1 >> 28", -1.0)]
    [InlineData("1 << 33", 2.0)]
    [InlineData("~Infinity", 2147483647.0)]
    [InlineData("0.1 + 0.2 ~= 0.3", 1.0)]
    [InlineData("0.1 + 0.2 == 0.3", 0.0)]
    [InlineData("none != none", 1.0)]
    [InlineData("none && 1", 0.0)]
    [InlineData("0 || none", 0.0)]
    [InlineData("Infinity && 1", 1.0)]
    [InlineData("-0 || 0", 0.0)]
    [InlineData("!0 + !5", 1.0)]
    [InlineData("x > 3 ? x < 4 ? 1 : 2 : 3", 2.0)]
    [InlineData("x ?: 7", 7.0)]
    [InlineData("missing ?: 7", 0.0)]
    [InlineData("missing ?? 7", 7.0)]
    [InlineData("none ?? 7", double.NaN)]
    [InlineData("missing", 0.0)]
    [InlineData("{i}2.5 == {i}1.5", 1.0)]
    [InlineData("{d}\"12.5\" * 2", 25.0)]
    [InlineData("{d}\"text\"", double.NaN)]
    [InlineData("{d}{i}30000000000", 0.0)]
    [InlineData("#5.9", 5.0)]
    public void Numbers(string formula, double value)
    {
        var expression = ExpressionParser.ParseInfixToExpression<double>(formula, logErrors: false);
        // Assert.Equal compares doubles with Equals, under which NaN equals NaN, so the rows that
        // expect NaN can pass.
        Assert.Equal(value, expression.GetValue(Variables));
    }

    /// <summary>
    /// Addition runs from the left and turns to joining once one side is text: "a" + 1 gives "a1",
    /// then "a12". Numbers are written with at most 15 significant digits, which is why 0.1 + 0.2
    /// shows as 0.3 and a 1 followed by fifteen zeros, having 16 digits, switches to 1E+15.
    /// </summary>
    [Theory]
    [InlineData("\"a\" + 1 + 2", "a12")]
    [InlineData("0.1 + 0.2 + \"!\"", "0.3!")]
    [InlineData("\"a\" + $nothing", "a")]
    [InlineData("\"ab\" * 3", "ababab")]
    [InlineData("\"ab\" * 0", "")]
    [InlineData("x > 3 ? \"fast\" : \"slow\"", "fast")]
    [InlineData("missing ?: \"never\"", "")]
    [InlineData("{string}1000000000000000", "1E+15")]
    public void Texts(string formula, string value) =>
        Assert.Equal(value, ExpressionParser.ParseInfixToExpression<string>(formula, logErrors: false).GetValue(Variables));

    /// <summary>
    /// Text order and == go by character code, so "B" (66) sorts before "a" (97). The operator ~=
    /// ignores case and accents for text, as it ignores rounding error for numbers. An absent $
    /// variable compares as NaN does here: equal to NaN and unequal to 0.
    /// </summary>
    [Theory]
    [InlineData("\"Éa\" == \"ea\"", 0.0)]
    [InlineData("\"Éa\" ~= \"ea\"", 1.0)]
    [InlineData("\"B\" < \"a\"", 1.0)]
    [InlineData("\"a\" >= \"b\"", 0.0)]
    [InlineData("$nothing == NaN", 1.0)]
    [InlineData("$nothing != 0", 1.0)]
    public void Comparisons_of_other_values(string formula, double value) =>
        Assert.Equal(value, ExpressionParser.ParseInfixToExpression<double>(formula, logErrors: false).GetValue(Variables));

    [Theory]
    [InlineData("x = 4", 4.0, 4.0)]
    [InlineData("x++", 5.0, 6.0)]
    [InlineData("++x", 6.0, 6.0)]
    [InlineData("x--", 5.0, 4.0)]
    [InlineData("x += 2.5", 7.5, 7.5)]
    [InlineData("x -= half", 4.5, 4.5)]
    [InlineData("x *= x", 25.0, 25.0)]
    [InlineData("x ??= 9", 5.0, 5.0)]
    [InlineData("0 && x++", 0.0, 5.0)]
    [InlineData("1 || x++", 1.0, 5.0)]
    [InlineData("half ? 1 : x++", 1.0, 5.0)]
    [InlineData("x = 1, y = 2, x + y", 3.0, 1.0)]
    [InlineData("@max(NaN, x++)", double.NaN, 6.0)]
    public void Assignments_yield_a_value_and_store_one(string formula, double value, double stored)
    {
        var expression = ExpressionParser.ParseInfixToExpression<double>(formula, logErrors: false);
        // Assignments write into the set they are given, so each case works on its own one;
        // writing to the shared Variables would change x for the cases that follow.
        var variables = new EvaluatorVariables(Variables);
        // Tuple elements are evaluated from left to right, so the formula has run before x is
        // read. Swapping the two would compare the value from before the assignment.
        Assert.Equal((value, stored), (expression.GetValue(variables), variables["x"]));
    }

    /// <summary>
    /// Assignment groups from the right, so y = x = 4 stores 4 in both names and y * x gives 16.
    /// The formula must work even though no variables exist yet.
    /// </summary>
    [Fact]
    public void An_assignment_without_a_context_makes_one_for_callers_that_pass_it_by_reference()
    {
        var assignment = ExpressionParser.ParseInfixToExpression<double>("y = x = 4, y * x", logErrors: false);
        EvaluatorVariables? context = null;
        Assert.Equal(16.0, assignment.GetValue(context));
        // The overload that takes the context by value can store and read back within the one
        // call, but the caller's variable stays null and the stored names are lost to it.
        Assert.Null(context);

        // Passing by reference hands the newly made context back, which is how the caller can read
        // x afterwards.
        Assert.Equal(16.0, assignment.GetValue(ref context));
        Assert.Equal(4.0, context!["x"]);
    }

    /// <summary>
    /// ToString prints the tree left after parsing, so a computed part shows as a plain number: x +
    /// 2 * 3 becomes Add(x, 6). Time.Hour * 1 has to stay a call because its value changes between
    /// evaluations, whereas Math.PI * 2 folds. A comma drops a constant left side but keeps x, and
    /// adding -1 turns into --x while adding 0 stays as written. Changing what gets folded changes
    /// these texts even where the evaluated results stay the same.
    /// </summary>
    [Theory]
    [InlineData("1 + 2 * 3", "7")]
    [InlineData("x + 2 * 3", "Add(x, 6)")]
    [InlineData("Math.PI * 2", "6.28318530717959")]
    [InlineData("Time.Hour * 1", "Multiply(Time.Hour, 1)")]
    [InlineData("@sqrt(x)", "Sqrt(x)")]
    [InlineData("@max(1, 2) + x", "Add(2, x)")]
    [InlineData("0 && x", "0")]
    [InlineData("1 || x", "1")]
    [InlineData("(1 + 1) && x", "Add(1, 1) && x")]
    [InlineData("1 ? x : 2 + 3", "1 ? x : Add(2, 3)")]
    [InlineData("1 ? 2 + 3 : x", "5")]
    [InlineData("1, 2 + 3", "5")]
    [InlineData("x, 2 + 3", "x,5")]
    [InlineData("x = 2 + 3", "x = 5")]
    [InlineData("x ??= 2 + 3", "x ??= 5")]
    [InlineData("x ?? 2 + 3", "x ?? 5")]
    [InlineData("x += -1", "--x")]
    [InlineData("x -= 3", "x -= 3")]
    [InlineData("x += 0", "x += 0")]
    [InlineData("x++", "x++")]
    [InlineData("-x", "-x")]
    [InlineData("{i}x", "((Int32)x)")]
    [InlineData("\"a\\b\" + \"\\\"c\"", "\"a\\\\b\\\"c\"")]
    public void Constant_parts_are_computed_while_parsing(string formula, string text) =>
        Assert.Equal(text, ExpressionParser.ParseInfixToExpression(formula, logErrors: false)?.ToString());

    /// <summary>
    /// The rows list the complete log in order, since one mistake can be reported by several
    /// stages: an operator first reports its own problem, then the parser reports that no
    /// implementation took the operand types. {0} is filled in with the type name of a constant's
    /// expression.
    /// </summary>
    [Theory]
    [InlineData("1 2", "Invalid expression; too many results - 1 2")]
    [InlineData("-@f(1)", "Function can't be found: @f", "Invalid token -")]
    [InlineData("0x", "Cannot parse hexadecimal number 0x")]
    [InlineData("1e-5", "Cannot parse number 1e")]
    [InlineData("1 +", "Invalid token +")]
    [InlineData("@sign(NaN)", "Invalid expression; Function does not accept floating point Not-a-Number values. - NaN @sign")]
    [InlineData("@max(1)", "Invalid token @max")]
    [InlineData("1 ? \"a\" : 2", "Looking for operand of type System.Double but found System.String")]
    [InlineData("5 = 3", "{0} is not assignable.", "{0} is not assignable.", "No implementation of System.Double = System.Double")]
    [InlineData("5 += 1", "{0} is not assignable.", "No implementation of System.Double += System.Double")]
    [InlineData("\"a\" - 1", "Invalid operator -", "No implementation of System.String - System.Double")]
    [InlineData("!\"a\"", "Invalid operator !")]
    [InlineData("5 ?? 1", "LValue in null coalescing operator is not a variable", "No implementation of System.Double ?? System.Double")]
    [InlineData("x->Speed", "Could not find type x", "Invalid operator ->", "No implementation of System.Double -> System.Double")]
    [InlineData("{Unknown}x", "Could not find type for conversion: {Unknown}", "Invalid operator {Unknown}")]
    [InlineData("x[0]", "Cannot index into type System.Double", "Invalid operator [", "No implementation of System.Double [ System.Double")]
    public void The_log_says_why_a_formula_does_not_parse(string formula, params string[] warnings)
    {
        using var test = new TestWorld();
        ExpressionParser.ParseInfixToExpression(formula, logErrors: false);
        // The same log is read again below, so this silent parse must leave it empty; a leftover
        // line would also break the exact comparison.
        Assert.Empty(test.LogLines);

        ExpressionParser.ParseInfixToExpression(formula, logErrors: true);
        // The type is obtained by parsing a plain number, with logging off so that this extra
        // parse adds nothing to the lines being compared.
        var constant = ExpressionParser.ParseInfixToExpression("5", logErrors: false)!.GetType();
        Assert.Equal(warnings.Select(warning => warning.Replace("{0}", $"{constant}")), test.LogLines.Select(line => line.Text));
    }

    /// <summary>
    /// With a type argument the parser returns an expression even for unusable text, and that
    /// expression evaluates to a default: NaN for double, null for string. Without one it returns
    /// null, so callers of the untyped form have to check.
    /// </summary>
    [Fact]
    public void A_typed_parse_never_fails()
    {
        using var test = new TestWorld();
        Assert.Equal(double.NaN, ExpressionParser.ParseInfixToExpression<double>("(", logErrors: false).GetValue());
        // The text 1 is a valid formula but yields a double, so the request for a string ends in
        // null and one warning about the mismatch.
        Assert.Null(ExpressionParser.ParseInfixToExpression<string>("1", logErrors: true).GetValue());
        Assert.Equal("Invalid expression return type System.Double when looking for System.String", Assert.Single(test.LogLines).Text);
        Assert.Null(ExpressionParser.ParseInfixToExpression("", logErrors: true));
        // The count is still one, which shows that an empty formula gives null without being
        // logged as a mistake, even with logging on.
        Assert.Single(test.LogLines);
    }
}
