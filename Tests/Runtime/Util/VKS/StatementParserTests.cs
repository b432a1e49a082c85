/*
 * Feeds short programs to StatementParser.ParseProgram and pins what comes back: the message, line
 * and position of a mistake, or the type of the root statement. Syntax mistakes arrive as
 * StatementParserException, while a function body that contradicts its declared return type
 * arrives as ArgumentException. Assert.Throws and Assert.IsType accept the exact type only, so a
 * derived class would fail these tests.
 */
using Lattix.Util.VKS.Parser;
using Lattix.Util.VKS.Statements;

namespace Tests.Runtime.Util.VKS;

public class StatementParserTests
{
    [Theory]
    [InlineData("{ x = 1;", "Missing closing bracket on block")]
    [InlineData("break x;", "Invalid break count x")]
    [InlineData("for (;x y z(;) ;", "Invalid condition expression in for loop: x y z(")]
    [InlineData("for (;1;NaN) ;", "Invalid update expression in for loop: NaN")]
    [InlineData("for (;1;@max(1, 2)) ;", "Invalid expression: @max(1, 2")]
    [InlineData("switch (1) x;", "Missing opening bracket on switch")]
    [InlineData("switch (1) { x; }", "Non-case statement inside switch")]
    [InlineData("switch (1) { case (: }", "Invalid case label:  (")]
    [InlineData("switch (1) { case x: }", "Non-constant case label:  x")]
    [InlineData("wait \"a\";", "Invalid wait duration:  \"a\"")]
    [InlineData("func $f;", "No parameter list found")]
    [InlineData("func $f();", "No function start found")]
    [InlineData("func $f() x => 1;", "Function missing body")]
    [InlineData(
        "func f() => 1;",
        "Invalid function name 'f'. Function names must start with a '$' followed by a letter, and contain only letters, numbers, and underscores."
    )]
    [InlineData("func $f(a-b) => 1;", "Invalid parameter name a-b")]
    [InlineData("func $f(File a) => 1;", "Type File not found")]
    [InlineData("using ;", "Empty using statement")]
    [InlineData("using System.IO, Nowhere;", "Namespaces not found: System.IO, Nowhere.")]
    [InlineData("using F=System.IO.File;", "Type System.IO.File not found")]
    [InlineData("x = ;", "Invalid expression: x = ")]
    [InlineData("Math.PI = 3;", "Invalid expression: Math.PI = 3")]
    [InlineData("x = 1", "No ; found")]
    [InlineData("if (x", "No close parenthesis found")]
    [InlineData("x = \"a", "No end of string found")]
    public void Mistakes_are_named(string code, string message)
    {
        // Messages quote the source as the parser cut it out: of the two spaces in "Invalid case
        // label:  (", one belongs to the message and one stood before the label.
        Assert.Equal(message, Assert.Throws<StatementParserException>(() => StatementParser.ParseProgram(code)).Message);
        // The flag is static, so a parse that throws must still leave it true, or later parses in
        // the same process would run with a changed setting.
        Assert.True(ExpressionParser.ShouldClearSuspectedContextValueTypes);
    }

    [Fact]
    public void A_mistake_has_its_line_and_position()
    {
        const string Code = "x = 1;\ny = 2;\nbreak it;\n";
        var mistake = Assert.Throws<StatementParserException>(() => StatementParser.ParseProgram(Code));
        // Lines count from 1. The text has 24 characters, so the position is 23, which as an index
        // from 0 is the final newline, just after the semicolon of "break it;".
        Assert.Equal((3, Code.Length - 1), (mistake.Line, mistake.Position));
    }

    [Theory]
    [InlineData("func double $f() { }", "Function $f returns void but declared with type System.Double")]
    [InlineData(
        "func double $f() { return \"a\"; }",
        "Declared return type (System.Double) does not match return type of function body (System.String)."
    )]
    public void A_function_keeps_to_its_declared_type(string code, string message) =>
        Assert.Equal(message, Assert.Throws<ArgumentException>(() => StatementParser.ParseProgram(code)).Message);

    /// <summary>
    /// A lone statement comes back unwrapped, while an empty program, or one with two statements,
    /// comes back as a BlockStatement.
    /// </summary>
    [Theory]
    [InlineData("", typeof(BlockStatement))]
    [InlineData("// nothing", typeof(BlockStatement))]
    [InlineData("return;", typeof(ReturnStatement))]
    [InlineData("switch (1) { case 1: return;", typeof(SwitchStatement))]
    [InlineData("func $a() { return 1; } func $b() => 2;", typeof(BlockStatement))]
    public void One_statement_is_the_program_itself(string code, Type type) => Assert.IsType(type, StatementParser.ParseProgram(code));
}
