using CsCheck;
using Lattix.Util;
using Lattix.Util.VKS.Expressions;
using Lattix.Util.VKS.Parser;

namespace Tests.Runtime.Util.VKS;

/// <summary>
/// Formulas and programs arrive from outside, so whatever text comes must end in a value or an ordinary error. Set CsCheck_Time
/// to let these run for that many seconds.
/// </summary>
public class ScriptFuzzTests
{
    private const int TextsPerSample = 20;
    private const double LongestSeconds = 20.0;

    private static readonly Gen<string> Operand = Gen.OneOf(
        "x", "y", "n", "-x", "$a", "$f", "$car", "$list", "$map", "Math.PI", "NaN", "Infinity", "Time.Hour", "true", "Math", "DateTime", "Speed",
        "0", "1", "2.5", "-3", "1e5", "1e308", "0x7FFFFFFF", "2f", "\"a\"", "\"x + y\"", "\"y = x\"", "\"Größe \\\" \"");

    private static readonly Gen<string> Operator = Gen.OneOf(
        "+", "-", "*", "/", "%", "**", "&", "|", "^", "&&", "||", "<<", ">>", "==", "!=", "~=", "<", ">=", "??", "?:", ",", "=", "+=", "-=", "*=", "??=", "->", "=>");

    private static readonly Gen<string> Call = Gen.OneOf(
        "@max", "@clamp", "@switch", "@switchStr", "@sign", "@gamma", "@getContextValue", "@getType", "@call", "@call_s", "@unknown", "x=>$Max", "$car=>$Equals", "!", "~", "#",
        "-", "{i}", "{d}", "{string}", "{int[]}", "{DayOfWeek}", "{Lattix.Util.VKS.Statements.FunctionStatement}");

    private static readonly Gen<string> Formula = Gen.Recursive<string>((depth, inner) => depth > 4 ? Operand : Gen.Frequency(
        (3, Operand),
        (4, Gen.Select(inner, Operator, inner, static (a, op, b) => $"{a} {op} {b}")),
        (1, Gen.Select(inner, Operator, inner, static (a, op, b) => $"({a}){op}({b})")),
        (2, Gen.Select(Call, inner.Array[0, 4], static (name, arguments) => $"{name}({string.Join(", ", arguments)})")),
        (1, Gen.Select(inner, inner, inner, static (c, a, b) => $"{c} ? {a} : {b}")),
        (1, Gen.Select(inner, inner, static (a, index) => $"{a}[{index}]")),
        (1, inner.Select(static place => $"{place}++"))));

    private static readonly Gen<string> Statement = Gen.Recursive<string>((depth, inner) => depth > 4 ? Formula.Select(static text => $"{text};") : Gen.Frequency(
        (4, Formula.Select(static text => $"{text};")),
        (2, inner.Array[0, 4].Select(static statements => $"{{ {string.Join(' ', statements)} }}")),
        (2, Gen.Select(Formula, inner, inner, static (condition, a, b) => $"if ({condition}) {a} else {b}")),
        (1, Gen.Select(Formula, inner, static (condition, body) => $"while ({condition}) {body}")),
        (1, inner.Select(static body => $"for (n = 0; n < 1000; n++) {body}")),
        (1, Gen.Select(Formula, inner, inner, static (value, a, b) => $"switch ({value}) {{ case 1: {a} default: {b} }}")),
        (1, Gen.Select(inner, Formula, static (body, value) => $"func $f(x, $a) {{ {body} return {value}; }}")),
        (1, Gen.OneOf("break;", "break 2;", "continue;", "return x;", "wait 1;", "using System, V=System.Numerics.Vector3;", "func $g(n) => @call($f, n, n);"))));

    /// <summary>Words of the language in any order, or any characters at all.</summary>
    private static readonly Gen<string> Garbage = Gen.OneOf(
        Gen.OneOf(Operand, Operator, Call, Gen.OneOf("(", ")", "[", "]", "{", "}", "?", ":", ";", "$", "@", "\"", "/*", "//", "\n", "if", "func", "while", "return"))
            .Array[0, 30].Select(static words => string.Join("", words)),
        Gen.String);

    public ScriptFuzzTests() => ScriptTypes.Register(typeof(Car));

    [Fact]
    public void Any_formula_gives_a_value_or_an_ordinary_error() => Gen.OneOf(Formula, Garbage).Array[TextsPerSample].Sample(
        static formulas => Array.ForEach(formulas, EvaluateEveryWay), threads: 1);

    [Fact]
    public void Any_program_ends_or_fails_with_an_ordinary_error() => Gen.OneOf(Statement, Garbage).Array[TextsPerSample].Sample(
        static programs => Array.ForEach(programs, Run), threads: 1);

    [Theory]
    [InlineData("(", "x", ")")]
    [InlineData("@abs(", "x", ")")]
    [InlineData("x = ", "x", "")]
    [InlineData("x ? 1 : ", "x", "")]
    [InlineData("$list[x += ", "x", "]")]
    [InlineData("", "x", " + x")]
    [InlineData("-", "x", "")]
    [InlineData("{", ";", "}")]
    [InlineData("if (1) ", ";", "")]
    [InlineData("func $f() { ", ";", "}")]
    public void Deep_nesting_is_an_ordinary_error(string before, string inner, string after)
    {
        foreach (var depth in (int[])[10, 100, 190, 1000, 100_000])
        {
            var text = string.Concat(Enumerable.Repeat(before, depth)) + inner + string.Concat(Enumerable.Repeat(after, depth));
            EvaluateEveryWay(text);
            Run(text);
        }
    }

    /// <summary>The tree and the machine code made of it have to agree.</summary>
    private static void EvaluateEveryWay(string formula)
    {
        var value = Attempt(formula, context => ExpressionParser.ParseInfixToExpression<double>(formula, logErrors: false).GetValue(context));
        var compiled = Attempt(formula, context =>
            FormulaCompiler.Compile(ExpressionParser.ParseInfixToExpression<double>(formula, logErrors: false))(ref context!));
        Assert.True(Equals(value, compiled), $"{formula} gives {value} and {compiled}");
        Attempt(formula, context => ExpressionParser.ParseInfixToExpression(formula, logErrors: false)?.GetValue(context));
    }

    private static void Run(string code)
    {
        Attempt(code, context => new SerializableProgram(code).GetValue(context));
        Attempt(code, context =>
        {
            var steps = new VKSProgram(code).CoroutineProgram(context);
            for (var i = 0; i < 3 && steps.MoveNext(); i++)
                Assert.IsType<WaitSeconds>(steps.Current);
            return null;
        });
    }

    /// <summary>The value, or the type of the error.</summary>
    private static object? Attempt(string text, Func<EvaluatorVariables, object?> evaluate)
    {
        var context = new EvaluatorVariables { ["x"] = 3.0, ["n"] = 1.0 };
        context.SetContextValue("$car", new Car());
        context.SetContextValue("$list", new List<double> { 1.0, 2.0 });
        context.SetContextValue("$map", new Dictionary<string, double>());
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
            Assert.True(watch.Elapsed.TotalSeconds < LongestSeconds, $"Took {watch.Elapsed.TotalSeconds} s: {text}");
        }
    }

    public class Car
    {
        public float Speed { get; set; } = 1.5f;
    }
}
