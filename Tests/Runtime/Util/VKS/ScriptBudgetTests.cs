/*
 * Runs scripts that ask for far too much work or memory and checks that they end in an exception
 * within an allocation limit. Other tests cover repetition counts too large to carry out,
 * conditions that cannot be evaluated, and randomly nested choices compared with values computed
 * alongside the text. The random formulas use a fixed seed, so a failure can be repeated.
 */
using Engine.Json;
using Lattix.Util.VKS;
using Lattix.Util.VKS.Parser;

namespace Tests.Runtime.Util.VKS;

/// <summary>Formulas come from remote configuration, so none may take the machine's time or memory.</summary>
public sealed class ScriptBudgetTests : IDisposable
{
    /// <summary>
    /// Counts every byte allocated during the run, including memory already collected, so steady
    /// small garbage uses up the limit as well as one large block.
    /// </summary>
    private const long MostBytes = 200_000_000;

    private static readonly string HeavyPass = string.Concat(Enumerable.Repeat("x = x * 0.5 + 1; ", 500));

    private readonly TestWorld test = new();

    /// <summary>
    /// Each program is greedy in its own way. The first asks for 200 million decimals in one call.
    /// The second keeps each loop at 900 turns or fewer but multiplies them: 90 * 900 * 500 is 40.5
    /// million assignments. The third puts 200 loops in a row, 180,000 increments in all. The last
    /// recurses 151 levels deep while each level holds a text of at least 90,000 characters, about
    /// 27 MB together.
    /// </summary>
    public static TheoryData<string> Greedy =>
        [
            "return Vector2->One=>$ToString(\"F200000000\");",
            "for (i = 0; i < 90; i++) { for (k = 0; k < 900; k++) { " + HeavyPass + "} }",
            string.Concat(Enumerable.Repeat("for (i = 0; i < 900; i++) { x++; } ", 200)),
            "func $f(n) { $t = \"a\" * (90000 + n); if (n > 0) { @call({FunctionStatement}$f, n - 1); } return 0; } @call($f, 150);",
        ];

    public void Dispose() => test.Dispose();

    [Theory]
    [MemberData(nameof(Greedy))]
    public void A_program_that_wants_too_much_is_stopped(string code)
    {
        // The counter belongs to the current thread, so the program has to run on this thread for
        // the difference to mean anything.
        var before = GC.GetAllocatedBytesForCurrentThread();

        var failure = Record.Exception(() => new VKSProgram(code).RunProgram([]));

        // A program that runs to its end leaves failure null, which matches neither type and fails
        // here too.
        Assert.True(failure is TimeoutException or InvalidOperationException, $"{failure}");
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, MostBytes);
    }

    [Theory]
    [InlineData("@getType(\"int\" + \"[]\" * 2000)", null)]
    [InlineData("\"\" * 2000000000", "")]
    public void Absurd_repetitions_cost_nothing(string formula, string? value) =>
        Assert.Equal(value, ExpressionParser.ParseInfixToExpression(formula, logErrors: false)!.GetValue());

    [Fact]
    public void A_condition_that_cannot_be_read_is_false_also_after_it_was_stored()
    {
        // The long formula adds up to 20,001, which would count as true if it were evaluated, so
        // false shows that it was refused. The second check sends the condition through ToJSON and
        // back, as storing it would.
        foreach (var formula in (object[])[false, 0L, "1" + string.Concat(Enumerable.Repeat(" + 1", 20_000))])
        {
            var condition = new Conditional(new JsonMap { ["evaluator"] = formula });
            Assert.False(condition.Evaluate());
            Assert.False(new Conditional(condition.ToJSON()).Evaluate());
        }
    }

    [Fact]
    public void Nested_conditionals_pair_up_as_in_C()
    {
        var random = new SeededRandom(7);
        for (var sample = 0; sample < 2_000; sample++)
        {
            var (text, value) = Generate(depth: 4);
            // Exact comparison is fine because each value is one of the whole numbers in the text,
            // never a computed sum. The formula is passed as the message so that a failure shows
            // it.
            Assert.True(value == ExpressionParser.ParseInfixToExpression<double>(text, logErrors: true).GetValue(), text);
        }

        (string Text, double Value) Generate(int depth)
        {
            // Depth 0 has to end the recursion; above it a number is sometimes chosen early, which
            // gives trees of uneven shape. The pattern var number matches anything and is there to
            // name the drawn number.
            if (depth == 0 || random.Next(4) == 0)
                return random.Next(100) is var number ? ($"{number}", number) : default;

            var (condition, then, otherwise) = (random.Next(2), Generate(depth - 1), Generate(depth - 1));
            // No brackets are written, so the parser alone decides which : belongs to which ?. For
            // example 1 ? 0 ? 5 : 6 : 7 must give 6, the value picked here from the nested parts.
            return ($"{condition} ? {then.Text} : {otherwise.Text}", condition == 1 ? then.Value : otherwise.Value);
        }
    }
}
