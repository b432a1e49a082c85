/*
 * Times the same four formulas in several expression engines, each wrapped as an ILanguage that
 * keeps its own variables and parsed formulas. RunAsync first checks that the by-name engines
 * agree, while they all still hold the starting values, then has Compare time one piece of work on
 * our side and on the peers. Evaluation goes through EvaluateRounds, which sets power and then
 * sums all formulas, round by round. Ratios are peer time divided by our time, so above 1 means
 * that ours is faster.
 */
using DynamicExpresso;
using Lattix.Util.VKS;
using Lattix.Util.VKS.Expressions;
using Lattix.Util.VKS.Parser;
using NCalc;

namespace Benchmarks;

/// <summary>
/// Evaluates and parses formulas of the game, beside NCalc and DynamicExpresso. A formula finds its variables by name among
/// those of the car, the crew and the player, which change all the time: each side keeps them in its usual kind of table, and
/// one changes before every round. "evaluate-ratio" and "parse-ratio" compare that; "typed-ratio" compares us with
/// DynamicExpresso compiled over the properties of a class, which needs no look-up but cannot learn new variables.
/// </summary>
public sealed class FormulasBenchmark : IBenchmark
{
    /// <summary>
    /// One timed piece of evaluation work covers 100 rounds of four formulas; evaluate-ns divides
    /// by both counts and so stays a time per formula when either changes.
    /// </summary>
    private const int Rounds = 100;
    private const int Turns = 3;

    private static readonly string[] Formulas =
    [
        "BaseRepairRate * (1 + RepairRateMultiplier)",
        "durability - 10 * (1 + LateLaunch * 0.5) * (1 + CurrentHeat * 0.05) * (power - endurance) / 500",
        "power > endurance && durability < 50 || CurrentHeat >= 3 ? 1.0 : 0.0",
        "@max(0.0, durability - 10 * @exp((power - endurance) / 500) * (1 + CurrentHeat * 0.05))",
    ];

    /// <summary>
    /// With these values the formulas give 6, 76.7, 0 and about 66.56. No name may occur inside
    /// another one, because DynamicExpressoLanguage replaces names wherever their letters appear.
    /// </summary>
    private static readonly Dictionary<string, double> Variables = new()
    {
        ["BaseRepairRate"] = 4.0,
        ["RepairRateMultiplier"] = 0.5,
        ["durability"] = 80.0,
        ["LateLaunch"] = 1.0,
        ["CurrentHeat"] = 2.0,
        ["power"] = 500.0,
        ["endurance"] = 400.0,
    };

    private interface ILanguage
    {
        /// <summary>
        /// The value stays in force for later evaluations until the next call.
        /// </summary>
        void SetPower(double value);

        /// <summary>The sum of all formulas.</summary>
        double Evaluate();

        /// <summary>
        /// Parses all formulas anew and drops the results; Evaluate goes on using those parsed at
        /// construction.
        /// </summary>
        void Parse();
    }

    public string Purpose =>
        "formulas: time of the fastest peer / ours, with variables by name (evaluate, parse) and as properties (typed)";

    public Task RunAsync(Figures figures, IReadOnlyList<string> options)
    {
        var ours = new Ours();
        ILanguage[] peers = [new NCalcLanguage(), new DynamicExpressoLanguage()];
        // The tolerance is for the sum of all four results, about 149.26, and leaves room for
        // rounding in the last digits only.
        if (peers.Any(peer => Math.Abs(peer.Evaluate() - ours.Evaluate()) > 1e-9))
            throw new CannotRunException("The languages disagree about the formulas.");

        var evaluate = Compare(ours, peers, static language => EvaluateRounds(language));
        var parse = Compare(ours, peers, static language => language.Parse());
        // Microseconds become nanoseconds, then are shared among 400 evaluations: 40 µs for the
        // whole work is 100 ns per formula.
        figures["evaluate-ns"] = evaluate.Ours * 1000.0 / (Rounds * Formulas.Length);
        figures["parse-ns"] = parse.Ours * 1000.0 / Formulas.Length;
        figures["evaluate-ratio"] = evaluate.FastestPeer / evaluate.Ours;
        figures["parse-ratio"] = parse.FastestPeer / parse.Ours;
        // Ours is timed again here, so that both sides of this ratio come from the same turns.
        var typed = Compare(ours, [new TypedLanguage()], static language => EvaluateRounds(language));
        figures["typed-ratio"] = typed.FastestPeer / typed.Ours;
        figures["allocated-bytes"] = Timing.MeasureAllocation(() => EvaluateRounds(ours));
        return Task.CompletedTask;
    }

    /// <summary>Microseconds. All take turns, so that a busy moment of the machine does not decide.</summary>
    private static (double Ours, double FastestPeer) Compare(ILanguage ours, ILanguage[] peers, Action<ILanguage> work)
    {
        var (best, fastestPeer) = (double.MaxValue, double.MaxValue);
        for (var turn = 0; turn < Turns; turn++)
        {
            // Keeps the shortest time of the turns, since disturbances only ever add time.
            best = Math.Min(best, Timing.Measure(() => work(ours)));
            // The peer that wins may differ from turn to turn and between evaluating and parsing.
            fastestPeer = Math.Min(fastestPeer, peers.Min(peer => Timing.Measure(() => work(peer))));
        }

        return (best, fastestPeer);
    }

    /// <summary>
    /// Power runs from 0 to 99 and thus stays below the endurance of 400, so the third formula
    /// always falls through to its test of CurrentHeat.
    /// </summary>
    private static double EvaluateRounds(ILanguage language)
    {
        var sum = 0.0;
        for (var round = 0; round < Rounds; round++)
        {
            language.SetPower(round);
            sum += language.Evaluate();
        }

        return sum;
    }

    private sealed class Ours : ILanguage
    {
        private readonly EvaluatorVariables variables = [];
        private readonly ITypedEvaluatorExpression<double>[] formulas = Array.ConvertAll(Formulas, ParseOne);

        public Ours()
        {
            foreach (var (name, value) in Variables)
                variables[name] = value;
        }

        public void SetPower(double value) => variables["power"] = value;

        public double Evaluate()
        {
            var sum = 0.0;
            foreach (var formula in formulas)
                sum += formula.GetValue(variables);
            return sum;
        }

        public void Parse() => Array.ForEach(Formulas, static text => ParseOne(text));

        private static ITypedEvaluatorExpression<double> ParseOne(string text) =>
            ExpressionParser.ParseInfixToExpression<double>(text, logErrors: true);
    }

    private sealed class NCalcLanguage : ILanguage
    {
        private static readonly string[] Texts = Array.ConvertAll(
            Formulas,
            static text => text.Replace("@max", "Max").Replace("@exp", "Exp")
        );

        /// <summary>
        /// One context serves all formulas, so a single SetPower reaches each of them.
        /// </summary>
        private readonly ExpressionContext variables = new();
        private readonly Expression[] formulas;

        public NCalcLanguage()
        {
            // The context is still empty here. That is enough, because names are looked up on
            // evaluation, after the loop below has filled it.
            formulas = Array.ConvertAll(Texts, text => new Expression(text, variables));
            foreach (var (name, value) in Variables)
                variables.Parameters[name] = value;
        }

        public void SetPower(double value) => variables.Parameters["power"] = value;

        /// <summary>
        /// The result comes boxed, and the cast accepts nothing but a double; a formula that
        /// yielded an integer would throw.
        /// </summary>
        public double Evaluate() => formulas.Sum(static formula => (double)formula.Evaluate()!);

        public void Parse()
        {
            // NCalc remembers parsed texts, so without NoCache later passes would only time a
            // look-up. HasErrors is what makes it parse, as the constructor just stores the text.
            foreach (var text in Texts)
                new Expression(text, ExpressionOptions.NoCache).HasErrors();
        }
    }

    /// <summary>Makes machine code at once, which reads the variables from the dictionary that it gets.</summary>
    private sealed class DynamicExpressoLanguage : ILanguage
    {
        private static readonly string[] Texts = Array.ConvertAll(
            Formulas,
            static text =>
                Variables
                    .Keys.Aggregate(text.Replace("@", "Math."), static (code, name) => code.Replace(name, $"variables[\"{name}\"]"))
                    .Replace("Math.max", "Math.Max")
                    .Replace("Math.exp", "Math.Exp")
        );

        private static readonly Interpreter Interpreter = new();

        /// <summary>
        /// A copy, because SetPower must not change the shared table: Car reads its starting values
        /// from there after these rounds have run.
        /// </summary>
        private readonly Dictionary<string, double> variables = new(Variables);
        private readonly Func<Dictionary<string, double>, double>[] formulas = Array.ConvertAll(Texts, ParseOne);

        public void SetPower(double value) => variables["power"] = value;

        public double Evaluate()
        {
            var sum = 0.0;
            foreach (var formula in formulas)
                sum += formula(variables);
            return sum;
        }

        public void Parse() => Array.ForEach(Texts, static text => ParseOne(text));

        /// <summary>
        /// The parameter's name must be the one that Texts writes before the brackets.
        /// </summary>
        private static Func<Dictionary<string, double>, double> ParseOne(string text) =>
            Interpreter.ParseAsDelegate<Func<Dictionary<string, double>, double>>(text, "variables");
    }

    /// <summary>DynamicExpresso again, with machine code that reads the properties of one class.</summary>
    private sealed class TypedLanguage : ILanguage
    {
        private readonly Car car = new();
        private readonly Func<Car, double>[] formulas = Array.ConvertAll(Formulas, ParseOne);

        public void SetPower(double value) => car.power = value;

        public double Evaluate()
        {
            var sum = 0.0;
            foreach (var formula in formulas)
                sum += formula(car);
            return sum;
        }

        public void Parse() => Array.ForEach(Formulas, static text => ParseOne(text));

        /// <summary>
        /// A parameter called "this" lets a formula name the members of Car without a prefix, so
        /// the variables need no rewriting.
        /// </summary>
        private static Func<Car, double> ParseOne(string text) =>
            new Interpreter().ParseAsDelegate<Func<Car, double>>(text.Replace("@max", "Math.Max").Replace("@exp", "Math.Exp"), "this");
    }

    /// <summary>Its properties are named as the formulas' variables.</summary>
    public sealed class Car
    {
        /// <summary>
        /// The property's name is also the key, so a property without an entry in Variables throws
        /// when a Car is made.
        /// </summary>
        public double BaseRepairRate { get; set; } = Variables[nameof(BaseRepairRate)];

        public double RepairRateMultiplier { get; set; } = Variables[nameof(RepairRateMultiplier)];

        public double durability { get; set; } = Variables[nameof(durability)];

        public double LateLaunch { get; set; } = Variables[nameof(LateLaunch)];

        public double CurrentHeat { get; set; } = Variables[nameof(CurrentHeat)];

        public double power { get; set; } = Variables[nameof(power)];

        public double endurance { get; set; } = Variables[nameof(endurance)];
    }
}
