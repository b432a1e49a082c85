/*
 * Runs small programs from source to result, in one go through GetValue or RunProgram and spread
 * over time through CoroutineProgram, and checks how parsed statements print. An
 * EvaluatorVariables context holds the variables a program reads and writes, and the functions it
 * defines stay there for later calls. Runaway programs are expected to stop with an error, both in
 * one go and as a routine.
 */
using System.Globalization;
using Lattix.Util.VKS;
using Lattix.Util.VKS.Parser;

namespace Tests.Runtime.Util.VKS;

public class VKSProgramTests
{
    /// <summary>
    /// A break leaves the nearest loop or switch, so in the while around switch (n), n goes 0, 2,
    /// 9; break 2 leaves two levels. Cases fall through: switch (2) adds 10 and 100. An empty for
    /// condition counts as false, so for (;;) n++ gives 0. The return 7 inside a while does not end
    /// that program: n climbs to 3, which the last return gives. In $set, the parameter x hides the
    /// outer x and z stays local, while y, set before the call, is changed: 100 + 60 + 0.
    /// </summary>
    [Theory]
    [InlineData("return 1 + 1;", 2.0)]
    [InlineData("x = 1; if (x > 1) return 1; else if (x) { return 2; } return 3;", 2.0)]
    [InlineData("n = 0; while (1) { n++; if (n == 5) break; } return n;", 5.0)]
    [InlineData("n = 0; for (i = 0; i < 10; i++) { if (i % 2) continue; n += i; } return n;", 20.0)]
    [InlineData("n = 0; for (;;) n++; return n;", 0.0)]
    [InlineData("n = 0; while (1) { while (1) { n++; break 2; } } return n;", 1.0)]
    [InlineData("n = 0; while (n < 3) { switch (n) { case 0: n = 2; break; default: n = 9; } } return n;", 9.0)]
    [InlineData("n = 0; while (1) { switch (1) { case 1: n++; break 2; } } return n;", 1.0)]
    [InlineData("n = 0; switch (2) { case 1: n += 1; case 2: n += 10; case 3: n += 100; } return n;", 110.0)]
    [InlineData("switch (\"1\") { case 1: return 1; case \"1\": return 2; }", 2.0)]
    [InlineData("switch (7) { case 1: return 1; } return 3;", 3.0)]
    [InlineData("n = 0; while (n < 3) { n++; return 7; } return n;", 3.0)]
    [InlineData(
        "iffy = 1; returned = 2; waiting = 3; wait_time = 4; return_value = 5; return iffy + returned + waiting + wait_time + return_value;",
        15.0
    )]
    [InlineData("// nothing\n /* more */ return \"a;)\\\"\" == \"a;)\\\"\";", 1.0)]
    [InlineData("func $twice(x) => x * 2; return @call($twice, 4);", 8.0)]
    [InlineData("func string $greet(string $name) { return \"Hi \" + $name; } return @call_s($greet, \"Ada\") == \"Hi Ada\";", 1.0)]
    [InlineData(
        "func $add(a, b) => a + b; func $twice(a) { return @call($add, a, a); } return @call($twice, 4) + @call($add, 1, 2);",
        11.0
    )]
    [InlineData("func $down(n) => n > 0 ? @call($down, n - 1) : 42; return @call($down, 20);", 42.0)]
    [InlineData("x = 1; func $set(x) { x = 5; y = 6; z = 7; } y = 0; @call($set, 9); return x * 100 + y * 10 + z;", 160.0)]
    [InlineData("func $nothing() { } return @call($nothing);", 0.0)]
    [InlineData("func int $whole() => {i}2.6; return {d}@call_int($whole);", 3.0)]
    [InlineData("func $pick(up) { func $a() => 1; return $a; } $f = @call_indirect($pick, 1); return @call($f);", 1.0)]
    [InlineData("using System.Numerics, V=System.Numerics.Vector3; return V=>$new(1, 2, 3)->Z + Vector2=>$new(4, 5)->X;", 7.0)]
    public void Programs_run_to_their_return(string code, double value) =>
        Assert.Equal(
            value,
            Convert.ToDouble(new SerializableProgram(code).GetValue(new EvaluatorVariables()), CultureInfo.InvariantCulture)
        );

    /// <summary>
    /// Each limit catches what another lets through. Two nested loops of 1000 repetitions both keep
    /// to the loop limit but together pass 100000 steps; $f(60) goes only 60 levels deep, but with
    /// two calls per level it would need about 2^60 of them. Endless recursion must be stopped by
    /// an exception of the evaluator's own, since .NET cannot catch a stack overflow.
    /// </summary>
    [Theory]
    [InlineData("while (1) n++;", "Exceeded maximum repetitions in while loop (1000) outside of coroutine")]
    [InlineData("for (i = 0; i < 1001; i++) n++;", "Exceeded maximum repetitions in for loop (1000) outside of coroutine")]
    [InlineData("for (i = 0; i < 1000; i++) for (j = 0; j < 1000; j++) n++;", "took more than 100000 steps")]
    [InlineData(
        "using Lattix.Util.VKS.Statements; func $f(n) => @call({FunctionStatement}$f, n) + 1; @call($f, 1);",
        "call one another more than"
    )]
    [InlineData(
        "using Lattix.Util.VKS.Statements; func $f(n) => n ? @call({FunctionStatement}$f, n - 1) + @call({FunctionStatement}$f, n - 1) : 1; @call($f, 60);",
        "took more than 100000 steps"
    )]
    [InlineData("wait 1;", "Trying to wait outside of a coroutine indicates a possible infinite loop.")]
    [InlineData("func $f(int a, $b) => 1; @call($f, 1, 2, 3);", "Function $f(int a, $b) called with 3 argument(s).")]
    [InlineData("func $f(a) => 1; @call($f, {i}1);", "Type for parameter a cannot be System.Int32")]
    [InlineData("$s = \"ab\"; for (i = 0; i < 100; i++) $s = \"\" + $s + $s;", "A formula cannot make a text of")]
    public void A_program_that_cannot_go_on_fails_with_an_ordinary_error(string code, string message) =>
        Assert.Contains(message, Assert.ThrowsAny<Exception>(() => new VKSProgram(code).RunProgram(new EvaluatorVariables())).Message);

    [Fact]
    public void Stored_functions_are_called_from_outside()
    {
        var context = new EvaluatorVariables { ["total"] = 1.0 };
        // This run only defines $onShift in the context. The expression below finds the function
        // and its argument there, so both must use the same context; the call then adds 5 to the
        // total of 1.
        new VKSProgram("func $onShift(double $amount) { total = total + $amount; }").RunProgram(context);
        context.SetContextValue("$__arg_1_aBcD", 5.0);

        ExpressionParser
            .ParseInfixToExpression<double>("@call({Lattix.Util.VKS.Statements.FunctionStatement}$onShift,$__arg_1_aBcD)", logErrors: false)
            .GetValue(context);
        Assert.Equal(6.0, context["total"]);
    }

    [Fact]
    public void A_program_waits_as_a_routine()
    {
        using var test = new TestWorld();
        var context = new EvaluatorVariables { ["n"] = 0.0, ["pause"] = 0.5 };
        object? result = null;
        var program = new VKSProgram(
            "while (n < 2000) n++; n = 1; wait pause; n = 2; if (n) return n; while (1) { wait; break; } return n + 1;"
        );
        // Start runs the program up to its first timed wait. The loop of 2000 repetitions passes
        // because the limit of 1000 holds only outside a routine.
        test.World.Routines.Start(null, program.CoroutineProgram(context, value => result = value));
        Assert.Equal(1.0, context["n"]);

        test.Advance(0.4);
        Assert.Equal(1.0, context["n"]);

        // 0.4 and 0.2 together pass the pause of 0.5, and the later wait without a duration does
        // not hold the program back beyond this advance.
        test.Advance(0.2);
        Assert.Equal((2.0, 3.0), (context["n"], result));
    }

    [Fact]
    public void A_routine_that_never_waits_ends_in_an_error()
    {
        using var test = new TestWorld();
        test.ExpectError("took more than 100000 steps");
        // The context may be null here. The error goes to the log instead of being thrown out of
        // Start, and it ends the routine.
        var routine = test.World.Routines.Start(null, new VKSProgram("while (1) n++;").CoroutineProgram(null));
        Assert.True(routine.IsDone);
    }

    [Theory]
    [InlineData("if (x) return 1; else { y = 2; }", "if (x) return 1;\nelse {\n\ty = 2;\n}", "if(x)return 1; else{y = 2;}")]
    [InlineData("while (1) break 2;", "while (true)\n\tbreak 2;", "while(1)break 2;")]
    [InlineData("for (i = 0; i < 3; i++) { }", "for (i = 0; Less(i, 3); i++)\n\t{\n}", "for(i = 0;Less(i, 3);i++){}")]
    [InlineData(
        "switch (x) { case 1: y = 1; default: wait 1; }",
        "switch (x) {\n\tcase 1:\n\t\ty = 1;\n\tdefault:\n\t\twait 1;\n}",
        "switch(x){case 1:y = 1;default:wait 1;}"
    )]
    [InlineData(
        "func double $f(double a, b) => a + b;",
        "func double $f(double a, b) => Add(a, b);",
        "func double $f(double a,b)=>Add(a, b);"
    )]
    public void Statements_print_readably_and_on_one_line(string code, string text, string compact)
    {
        // Both forms print the parsed tree and not the source, so i < 3 comes out as Less(i, 3).
        // The readable form turns while (1) into while (true); the compact one keeps the 1.
        var statement = new VKSProgram(code).Statement;
        Assert.Equal((text, compact), (statement.ToString(), statement.ToCompactString()));
    }
}
