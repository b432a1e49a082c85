/*
 * Checks how infix text is rewritten as postfix, a line of tokens separated by spaces in which
 * operands come before their operator. Each theory passes a formula to ParseInfixToRPN and
 * compares the returned line exactly, so spacing and token spelling matter as much as order. No
 * variables are needed, because nothing is evaluated at this stage.
 */
using Lattix.Util.VKS.Parser;

namespace Tests.Runtime.Util.VKS;

public class InfixConversionTests
{
    /// <summary>
    /// A minus directly after an operator joins the number that follows, so a - -5 has the operand
    /// -5, while in a -5 it follows an operand and subtracts. Postfix increment is written +++ to
    /// keep it apart from the prefix ++, and a+++b is read as a++ + b. Power and ??= group from the
    /// right, which puts their operators at the end in reverse.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData("2*(3+4)", "2 3 4 + *")]
    [InlineData("a - -5", "a -5 -")]
    [InlineData("- 5", "-5")]
    [InlineData("a -5", "a 5 -")]
    [InlineData("-(a+b)", "-a b +")]
    [InlineData("-@f(1)", "- 1 @f")]
    [InlineData("0-@f(1)", "0 1 @f -")]
    [InlineData("x++ + 1", "x +++ 1 +")]
    [InlineData("a+++b", "a +++ b +")]
    [InlineData("++x", "x ++")]
    [InlineData("!x", "x !")]
    [InlineData("a ** b ** c", "a b c ** **")]
    [InlineData("a ??= b ?? c", "a b c ?? ??=")]
    [InlineData("1e5", "1e5")]
    [InlineData("1e-5", "1e 5 -")]
    [InlineData("a\tb", "a b")]
    [InlineData("-\t5", "- 5")]
    public void Operators_follow_their_operands(string infix, string rpn) =>
        Assert.Equal(rpn, ExpressionParser.ParseInfixToRPN(infix, logErrors: false));

    /// <summary>
    /// The ? is written once its condition and both branches are out, so it takes three operands;
    /// ?: takes two and needs a token of its own. In c ? a : d ? x : y the inner choice is finished
    /// first, giving d x y ?, and the outer ? closes after it.
    /// </summary>
    [Theory]
    [InlineData("c ? a : b", "c a b ?")]
    [InlineData("c ?: a", "c a ?:")]
    [InlineData("hasLicense ? @max(0, d - 3) : 1", "hasLicense 0 d 3 - @max 1 ?")]
    [InlineData("c ? a : d ? x : y", "c a d x y ? ?")]
    [InlineData("c ? a ? x : y : z", "c a x y ? z ?")]
    [InlineData("a ? b ? c ? 1 : 2 : 3 : 4", "a b c 1 2 ? 3 ? 4 ?")]
    [InlineData("a ? (b ? 1 : 2) : 3", "a b 1 2 ? 3 ?")]
    public void Branches_belong_to_the_nearest_open_condition(string infix, string rpn) =>
        Assert.Equal(rpn, ExpressionParser.ParseInfixToRPN(infix, logErrors: false));

    [Theory]
    [InlineData("@min(CurrentHeat, HeatRetainedAfterLoss ?? 0)", "CurrentHeat HeatRetainedAfterLoss 0 ?? @min")]
    [InlineData("@switch(1, 2, 3)", "1 2 3 @switch$3")]
    [InlineData("@switch(@max(a, b), (c, d), 3)", "a b @max c d , 3 @switch$3")]
    [InlineData("@rand( )", "@rand")]
    [InlineData("obj=>$Method(1,2)", "obj 1 2 $Method$2 =>")]
    [InlineData("obj=>$Method<int>()", "obj $Method<int>$0 =>")]
    [InlineData("car->Speed", "car Speed ->")]
    [InlineData("a[1]", "a 1 [")]
    [InlineData("a[b[1]]", "a b 1 [ [")]
    [InlineData("a[i+1]", "a i 1 + [")]
    [InlineData("a->b[c+1]", "a b -> c 1 + [")]
    [InlineData("{i}x", "x {i}")]
    [InlineData("{int[]}x", "x {int[]}")]
    [InlineData("{Some.Space.Type,Module}$x", "$x {Some.Space.Type,Module}")]
    public void Calls_members_and_conversions(string infix, string rpn) =>
        Assert.Equal(rpn, ExpressionParser.ParseInfixToRPN(infix, logErrors: false));

    /// <summary>
    /// Spaces separate tokens, so text is percent-encoded as UTF-8 to remain one token: a space
    /// becomes %20 and ö becomes %C3%B6. A quote left open runs to the end of the formula and is
    /// closed there, which is why + 1 ends up inside the text. An open block comment likewise
    /// swallows the rest, whereas a // comment ends at the line break.
    /// </summary>
    [Theory]
    [InlineData("\"a b\"", "\"a%20b\"")]
    [InlineData("\"say \\\"hi\\\"\"", "\"say%20%22hi%22\"")]
    [InlineData("\"Größe ~\"", "\"Gr%C3%B6%C3%9Fe%20~\"")]
    [InlineData("\"the rest + 1", "\"the%20rest%20%2B%201\"")]
    [InlineData("a // note\n+ b", "a b +")]
    [InlineData("a /* note */ + b", "a b +")]
    [InlineData("a /* + b", "a")]
    [InlineData("a //", "a")]
    public void Texts_become_one_token_and_comments_none(string infix, string rpn) =>
        Assert.Equal(rpn, ExpressionParser.ParseInfixToRPN(infix, logErrors: false));

    [Theory]
    [InlineData("@unknown(1)", "Function can't be found: @unknown")]
    [InlineData("a]", "Mismatched brackets in expression: Found ']' without a matching '['.")]
    public void Mistakes_are_logged_when_asked_for(string infix, string warning)
    {
        using var test = new TestWorld();
        ExpressionParser.ParseInfixToRPN(infix, logErrors: false);
        // Both halves share one log: it has to be empty after the silent run for the single line
        // found later to belong to the second run.
        Assert.Empty(test.LogLines);

        ExpressionParser.ParseInfixToRPN(infix, logErrors: true);
        Assert.Equal(warning, Assert.Single(test.LogLines).Text);
    }
}
