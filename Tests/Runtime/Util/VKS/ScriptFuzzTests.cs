/*
 * Feeds generated formulas and programs to the parser and the interpreter and accepts any value or
 * catchable exception that arrives in time. Small generators for places, operands, operators and
 * oddities are combined into Number, then Formula, then Statement, while Garbage joins words or
 * characters without grammar. Both property tests and the nesting test go through EvaluateEveryWay
 * or Run, which hand each evaluation to Attempt. Static fields are initialized from top to bottom,
 * so a generator has to stand below those it is built from.
 */
using CsCheck;
using Lattix.Util.VKS;
using Lattix.Util.VKS.Parser;

namespace Tests.Runtime.Util.VKS;

/// <summary>
/// Formulas and programs arrive from outside, so whatever text comes must end in a value or an ordinary error. Set CsCheck_Time
/// to let these run for that many seconds.
/// </summary>
public class ScriptFuzzTests
{
    private const int TextsPerSample = 5;
    /// <summary>
    /// Applies to one evaluation, not to a whole sample, and is checked after the evaluation has
    /// ended.
    /// </summary>
    private const double LongestSeconds = 20.0;

    /// <summary>
    /// Things that can stand left of an assignment. The name n is also the counter of the generated
    /// for loops, so a loop body may reset it and keep the loop going.
    /// </summary>
    private static readonly Gen<string> Place = Gen.OneOf("x", "y", "n", "$n", "$car->Speed", "$list[1]", "$map[\"a\"]");

    /// <summary>
    /// Mostly numeric, so that generated formulas often get past parsing and reach evaluation. The
    /// extremes 1e300, Infinity, NaN and 0x7FFFFFFF push arithmetic and integer conversion to their
    /// limits.
    /// </summary>
    private static readonly Gen<string> Operand = Gen.OneOf(
        "x",
        "n",
        "-x",
        "Math.PI",
        "NaN",
        "Infinity",
        "$car->Speed",
        "$list[0]",
        "$list->Count",
        "Math=>$Max(1, 2)",
        "0",
        "1",
        "2.5",
        "-3",
        "1e300",
        "0x7FFFFFFF"
    );

    private static readonly Gen<string> Operator = Gen.OneOf(
        "+",
        "-",
        "*",
        "/",
        "%",
        "**",
        "&",
        "|",
        "^",
        "&&",
        "||",
        "<<",
        ">>",
        "==",
        "!=",
        "~=",
        "<",
        ">=",
        "?:",
        ","
    );

    /// <summary>
    /// Number calls each of these with two arguments, so a function added here should accept two or
    /// the call will tend to end at the parser.
    /// </summary>
    private static readonly Gen<string> Function = Gen.OneOf("@max", "@atan2", "@log", "@repeat", "@roundMult", "@switch");

    /// <summary>What fits only now and then.</summary>
    private static readonly Gen<string> Oddity = Gen.OneOf(
        "$f",
        "$car",
        "$list",
        "$a",
        "Speed",
        "Math",
        "true",
        "2f",
        "\"a\"",
        "\"x + y\"",
        "\"y = x\"",
        "(\"ab\" * 1000)",
        "-",
        "->",
        "=>",
        "??",
        "{i}",
        "{d}",
        "{string}",
        "{int[]}",
        "{DayOfWeek}",
        "@call($f, 1, 2)",
        "@switchStr(1)",
        "@sign(NaN)",
        "@getContextValue(\"$list\")",
        "@getType(\"int\")",
        "@unknown()",
        "#",
        "!",
        "~"
    );

    /// <summary>
    /// Past depth 5 a plain operand is returned, which ends the recursion. The weights add up to 22
    /// and favour the bracketed form (8), which keeps the intended grouping; the unbracketed one
    /// (2) leaves it to operator precedence. The single share for an oddity breaks a formula now
    /// and then without making most of them unreadable.
    /// </summary>
    private static readonly Gen<string> Number = Gen.Recursive<string>(
        (depth, inner) =>
            depth > 5
                ? Operand
                : Gen.Frequency(
                    (4, Operand),
                    (8, Gen.Select(inner, Operator, inner, static (a, op, b) => $"({a} {op} {b})")),
                    (2, Gen.Select(inner, Operator, inner, static (a, op, b) => $"{a} {op} {b}")),
                    (2, Gen.Select(Function, inner, inner, static (name, a, b) => $"{name}({a}, {b})")),
                    (2, Gen.Select(inner, inner, inner, static (c, a, b) => $"({c} ? {a} : {b})")),
                    (
                        2,
                        Gen.Select(
                            Place,
                            Gen.OneOf("=", "+=", "-=", "*=", "??="),
                            inner,
                            static (place, op, value) => $"({place} {op} {value})"
                        )
                    ),
                    (1, Gen.Select(Place, Gen.OneOf("++", "--"), static (place, op) => $"{place}{op}")),
                    (1, Gen.Select(Oddity, inner, static (odd, number) => $"{odd} {number}"))
                )
    );

    /// <summary>
    /// One formula in 21 is two oddities pressed together without spaces, which tests where the
    /// parser splits tokens.
    /// </summary>
    private static readonly Gen<string> Formula = Gen.Frequency(
        (20, Number),
        (1, Gen.Select(Oddity, Operator, Oddity, static (a, op, b) => $"{a}{op}{b}"))
    );

    /// <summary>
    /// Depth is limited as in Number. A while condition may stay true, and the last $f calls itself
    /// twice with no stopping condition, so such programs end because the interpreter stops them.
    /// The type FunctionStatement is written both with its full name and after a using line, which
    /// covers both ways of finding it.
    /// </summary>
    private static readonly Gen<string> Statement = Gen.Recursive<string>(
        (depth, inner) =>
            depth > 5
                ? Number.Select(static text => $"{text};")
                : Gen.Frequency(
                    (4, Formula.Select(static text => $"{text};")),
                    (4, inner.Array[0, 4].Select(static statements => $"{{ {string.Join(' ', statements)} }}")),
                    (2, Gen.Select(Number, inner, inner, static (condition, a, b) => $"if ({condition}) {a} else {b}")),
                    (2, Gen.Select(Number, inner, static (condition, body) => $"while ({condition}) {body}")),
                    (2, inner.Select(static body => $"for (n = 0; n < 1000; n++) {body}")),
                    (2, Gen.Select(Number, inner, inner, static (value, a, b) => $"switch ({value}) {{ case 1: {a} default: {b} }}")),
                    (2, Gen.Select(inner, Number, static (body, value) => $"func $f(x, $a) {{ {body} return {value}; }}")),
                    (
                        2,
                        Gen.OneOf(
                            "break;",
                            "break 2;",
                            "continue;",
                            "return x;",
                            "wait 1;",
                            "y = \"y + x + x\";",
                            "$a = \"a\"; $a = \"\" + $a + $a;"
                        )
                    ),
                    (
                        2,
                        Gen.OneOf(
                            "@call({Lattix.Util.VKS.Statements.FunctionStatement}$f, x, 2);",
                            "using Lattix.Util.VKS.Statements; func $f(x, $a) => @call({FunctionStatement}$f, x, 1) + @call({FunctionStatement}$f, 1, x);"
                        )
                    )
                )
    );

    /// <summary>Words of the language in any order, or any characters at all.</summary>
    private static readonly Gen<string> Garbage = Gen.OneOf(
        Gen.OneOf(
                Operand,
                Operator,
                Oddity,
                Gen.OneOf("(", ")", "[", "]", "{", "}", "?", ":", ";", "$", "@", "\"", "/*", "//", "\n", "if", "func", "while", "return")
            )
            .Array[0, 30]
            .Select(static words => string.Join("", words)),
        Gen.String
    );

    /// <summary>
    /// Without the registration $car-&gt;Speed would be refused, and the formulas that use it would
    /// not reach the member.
    /// </summary>
    public ScriptFuzzTests() => ScriptTypes.Register(typeof(Car));

    /// <summary>
    /// With one thread the samples run one after another, so the time measured for a text is not
    /// stretched by others running beside it.
    /// </summary>
    [Fact]
    public void Any_formula_gives_a_value_or_an_ordinary_error() =>
        Gen.OneOf(Formula, Garbage).Array[TextsPerSample].Sample(static formulas => Array.ForEach(formulas, EvaluateEveryWay), threads: 1);

    /// <summary>
    /// Garbage is mixed in with real statements, so the program parser gets broken input as well as
    /// input it can run.
    /// </summary>
    [Fact]
    public void Any_program_ends_or_fails_with_an_ordinary_error() =>
        Gen.OneOf(Statement, Garbage).Array[TextsPerSample].Sample(static programs => Array.ForEach(programs, Run), threads: 1);

    [Theory]
    [InlineData("(", "x", ")")]
    [InlineData("@abs(", "x", ")")]
    [InlineData("x = ", "x", "")]
    [InlineData("x ? 1 : ", "x", "")]
    [InlineData("$list[x += ", "x", "]")]
    [InlineData("", "x", " + x")]
    [InlineData("-", "x", "")]
    [InlineData("(:", ":", ":")]
    [InlineData("[", "x", ":")]
    [InlineData("{", ";", "}")]
    [InlineData("if (1) ", ";", "")]
    [InlineData("func $f() { ", ";", "}")]
    public void Deep_nesting_is_an_ordinary_error(string before, string inner, string after)
    {
        // Shallow depths may well give a value and the largest may be refused; both are accepted,
        // as long as the limit is noticed before the stack runs out.
        foreach (var depth in (int[])[10, 100, 190, 1000, 100_000])
        {
            var text = string.Concat(Enumerable.Repeat(before, depth)) + inner + string.Concat(Enumerable.Repeat(after, depth));
            EvaluateEveryWay(text);
            Run(text);
        }
    }

    /// <summary>
    /// The typed and the untyped parse differ in what they return for bad text, a default
    /// expression or null, so each text goes through both.
    /// </summary>
    private static void EvaluateEveryWay(string formula)
    {
        Attempt(formula, context => ExpressionParser.ParseInfixToExpression<double>(formula, logErrors: false).GetValue(context));
        Attempt(formula, context => ExpressionParser.ParseInfixToExpression(formula, logErrors: false)?.GetValue(context));
    }

    /// <summary>
    /// The same code is run to its end for a value and then stepped as a coroutine. Each way gets
    /// its own context from Attempt, so the first run cannot influence the second.
    /// </summary>
    private static void Run(string code)
    {
        Attempt(code, context => new SerializableProgram(code).GetValue(context));
        Attempt(
            code,
            context =>
            {
                var steps = new VKSProgram(code).CoroutineProgram(context);
                // Three steps are enough to get past a few waits, and a program that waits in an
                // endless loop would never finish by stepping. The counter is tested first, so
                // MoveNext is not called a fourth time.
                for (var i = 0; i < 3 && steps.MoveNext(); i++)
                    Assert.IsType<WaitSeconds>(steps.Current);
                return null;
            }
        );
    }

    /// <summary>The value, or the type of the error.</summary>
    private static object? Attempt(string text, Func<EvaluatorVariables, object?> evaluate)
    {
        // Built anew for each attempt because formulas assign to these names. The map starts
        // empty, so $map["a"] is at first an absent key.
        var context = new EvaluatorVariables { ["x"] = 3.0, ["n"] = 1.0 };
        context.SetContextValue("$car", new Car());
        context.SetContextValue("$list", new List<double> { 1.0, 2.0 });
        context.SetContextValue("$map", new Dictionary<string, double>());
        // Has to be open before evaluate is called, since the parsing happens inside it, and it
        // closes when the attempt ends.
        using var types = ExpressionParser.RememberContextValueTypes(context);

        var watch = System.Diagnostics.Stopwatch.StartNew();
        try
        {
            return evaluate(context);
        }
        catch (Exception failure) when (failure is not Xunit.Sdk.XunitException)
        {
            return failure.GetType();
        }
        finally
        {
            // In the finally block the limit applies to failures as well as values. It reports
            // slow texts but cannot interrupt one that never returns.
            Assert.True(watch.Elapsed.TotalSeconds < LongestSeconds, $"Took {watch.Elapsed.TotalSeconds} s: {text}");
        }
    }

    public class Car
    {
        public float Speed { get; set; } = 1.5f;
    }
}
