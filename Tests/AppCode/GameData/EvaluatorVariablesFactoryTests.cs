/*
 * Checks that ExecutePostProcess runs the context's functions whose names start with the given
 * prefix, in order, and cleans up their parameters.
 */
using Lattix.Util.VKS;
using PDLX.GameData;

namespace Tests.AppCode.GameData;

public class EvaluatorVariablesFactoryTests
{
    [Fact]
    public void Effects_are_asked_in_their_order()
    {
        using var test = new TestWorld();
        var context = new EvaluatorVariables { ["power"] = 1.0 };
        new SerializableProgram(
            """
            func $onRaceLaunchFirst(string $name) { power = power + 2; func $onRaceLaunchLate(string $other) { power = 0; return 0; } return 0; }
            """
        ).GetValue(context);
        context.SetContextValue("$onRaceLaunchNumber", 7);
        new SerializableProgram("func $onRaceLaunch2(string $name) { power = power * $name->Length; return 0; }").GetValue(context);

        // (1 + 2) * 4 = 12; the other order would give 6. The function defined during the run
        // would set 0, so it must not be called, and the number under a matching name is passed
        // over.
        EvaluatorVariablesFactory.ExecutePostProcess(context, "$onRaceLaunch", ["four"]);

        Assert.Equal(12.0, context["power"]);
        Assert.False(context.HasContextValue("$name"));
    }
}
