using System.Globalization;
using Lattix.Util.VKS.Expressions;
using Lattix.Util.VKS.Parser;

namespace Lattix.Util.VKS;

public delegate double VariableGetter();

/// <param name="context">What the formula that reads the variable is evaluated against.</param>
public delegate double ContextVariableGetter(ref EvaluatorVariables? context);

/// <summary>What a variable of a context holds: a number, a formula, or a function that is asked at every reading.</summary>
public abstract class VariableValue
{
    public virtual bool IsConstant => false;

    public double CurrentValue
    {
        get
        {
            EvaluatorVariables? none = null;
            return GetCurrentValue(ref none);
        }
    }

    /// <summary>A text is a formula; one that does not parse gives not-a-number.</summary>
    public static implicit operator VariableValue(string formula) => ParseEquation(formula);

    public static implicit operator VariableValue(double number) => new ConstantVariableValue(number);

    public static implicit operator double(VariableValue value) => value.CurrentValue;

    public static VariableValue ParseEquation(string formula) => EquationVariableValue.Parse(formula);

    public static VariableValue Wrap(ITypedEvaluatorExpression<double> expression, string source = "<no source>") =>
        new EquationVariableValue(expression, source);

    /// <param name="context">What the formula that reads the variable is evaluated against.</param>
    public abstract double GetCurrentValue(ref EvaluatorVariables? context);

    public sealed class ConstantVariableValue(double value) : VariableValue
    {
        public override bool IsConstant => true;

        public override double GetCurrentValue(ref EvaluatorVariables? context) => value;

        public override string ToString() => value.ToString("G15", CultureInfo.InvariantCulture);
    }

    /// <summary>Computed anew at every reading, with the variables of whoever reads it.</summary>
    public sealed class EquationVariableValue(ITypedEvaluatorExpression<double> expression, string sourceEquation) : VariableValue
    {
        public static VariableValue Parse(string formula)
        {
            var expression = ExpressionParser.ParseInfixToExpression<double>(formula, logErrors: false);
            return expression.IsConstant
                ? new ConstantVariableValue(expression.GetValue())
                : new EquationVariableValue(expression, formula);
        }

        public override double GetCurrentValue(ref EvaluatorVariables? context)
        {
            using var run = ScriptRun.Enter(sourceEquation.Length);
            return expression.GetValue(ref context);
        }

        public override string ToString() => $"\"{sourceEquation}\"; {expression.GetValue():G15}";
    }
}

public sealed class DelegateVariableValue(VariableGetter getter) : VariableValue
{
    public override double GetCurrentValue(ref EvaluatorVariables? context) => getter();

    public override string ToString() => getter().ToString("G15", CultureInfo.InvariantCulture);
}

public sealed class DelegateContextVariableValue(ContextVariableGetter getter) : VariableValue
{
    public override double GetCurrentValue(ref EvaluatorVariables? context) => getter(ref context);

    public override string ToString() => CurrentValue.ToString("G15", CultureInfo.InvariantCulture);
}
