using System.Globalization;
using System.Text.RegularExpressions;
using Lattix.Util.VKS.Expressions;
using Lattix.Util.VKS.Statements;

namespace Lattix.Util.VKS.Parser;

/// <summary>
/// Turns program text into statements in one pass. It cuts the formulas out of the text by the character that ends them and
/// leaves them to the <see cref="ExpressionParser"/>.
/// </summary>
public sealed partial class StatementParser
{
    private const string InvalidFunctionName =
        "Invalid function name '{0}'. Function names must start with a '$' followed by a letter, and contain only letters, numbers, and underscores.";

    private const string InvalidParameterName = "Invalid parameter name {0}";

    private readonly Tokenizer tokenizer;
    private int depth;

    private StatementParser(string text) => tokenizer = new Tokenizer(text);

    /// <exception cref="StatementParserException">The text has a mistake.</exception>
    public static IStatement ParseProgram(string text)
    {
        if (text.Length > ScriptLimits.ProgramLength)
            throw new StatementParserException($"A program of {text.Length} characters is too long", text, 0);

        using var types = ExpressionParser.RememberContextValueTypes();
        try
        {
            var parser = new StatementParser(text);
            var statements = new List<IStatement>();
            while (!parser.tokenizer.IsDone)
                statements.Add(parser.ParseStatement());
            return OneStatement(statements);
        }
        finally
        {
            TypeFinder.ClearAssemblyNamespaces();
        }
    }

    private static IStatement OneStatement(List<IStatement> statements) => statements is [var only] ? only : new BlockStatement(statements);

    private static bool IsNotANumber(IEvaluatorExpression expression) =>
        expression is ITypedEvaluatorExpression<double> { IsConstant: true } number && double.IsNaN(number.GetValue());

    private IStatement ParseStatement()
    {
        if (++depth > ScriptLimits.StatementDepth)
            throw Mistake("Too many statements inside one another");

        var statement =
            tokenizer.Consume("{") ? ParseBlockStatement()
            : tokenizer.Consume("if", "(") ? ParseIfStatement()
            : tokenizer.Consume("break") ? ParseBreakStatement()
            : tokenizer.Consume("continue", ";") ? new ContinueStatement()
            : tokenizer.Consume("while", "(") ? ParseWhileLoopStatement()
            : tokenizer.Consume("for", "(") ? ParseForLoopStatement()
            : tokenizer.Consume("switch", "(") ? ParseSwitchStatement()
            : tokenizer.Consume("wait") ? ParseWaitStatement()
            : tokenizer.Consume(";") ? new BlockStatement([])
            : tokenizer.Consume("func") ? ParseFunctionStatement()
            : tokenizer.Consume("return") ? ParseReturnStatement()
            : tokenizer.Consume("using") ? ParseUsingStatement()
            : (IStatement)ParseExpressionStatement();
        depth--;
        return statement;
    }

    private BlockStatement ParseBlockStatement()
    {
        var statements = new List<IStatement>();
        while (!tokenizer.Consume("}"))
        {
            if (tokenizer.IsDone)
                throw Mistake("Missing closing bracket on block");
            statements.Add(ParseStatement());
        }

        return new BlockStatement(statements);
    }

    private IfElseStatement ParseIfStatement()
    {
        var condition = ParseToCloseParenthesis();
        var ifBody = ParseStatement();
        var elseBody = tokenizer.Consume("else") ? ParseStatement() : null;
        return new IfElseStatement(ParseNumber(condition), ifBody, elseBody);
    }

    private BreakStatement ParseBreakStatement()
    {
        var text = ParseToChar(';').Trim();
        if (text.Length == 0)
            return new BreakStatement(1);

        return int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var count)
            ? new BreakStatement(count)
            : throw Mistake($"Invalid break count {text}");
    }

    private WhileLoopStatement ParseWhileLoopStatement()
    {
        var condition = ParseNumber(ParseToCloseParenthesis());
        return new WhileLoopStatement(condition, ParseStatement());
    }

    private ForLoopStatement ParseForLoopStatement()
    {
        IStatement initializer = tokenizer.Consume(";") ? new BlockStatement([]) : ParseExpressionStatement();

        var conditionText = ParseToChar(';');
        var condition = ParseNumber(conditionText);
        if (IsNotANumber(condition) && !string.IsNullOrWhiteSpace(conditionText))
            throw Mistake($"Invalid condition expression in for loop: {conditionText}");

        IStatement update = new BlockStatement([]);
        if (!tokenizer.Consume(")"))
        {
            var updateText = ParseToChar(')');
            var expression = ParseExpression(updateText);
            if (IsNotANumber(expression))
                throw Mistake($"Invalid update expression in for loop: {updateText}");
            update = new ExpressionStatement(expression);
        }

        return new ForLoopStatement(initializer, condition, update, ParseStatement());
    }

    private SwitchStatement ParseSwitchStatement()
    {
        var parameter = ParseExpression(ParseToCloseParenthesis());
        if (!tokenizer.Consume("{"))
            throw Mistake("Missing opening bracket on switch");

        var cases = new List<CaseStatement>();
        while (!tokenizer.IsDone && !tokenizer.Consume("}"))
        {
            if (tokenizer.Consume("case"))
                cases.Add(new CaseStatement(ParseCaseLabel(), ParseCaseBody()));
            else if (tokenizer.Consume("default", ":"))
                cases.Add(new CaseStatement(null, ParseCaseBody()));
            else
                throw Mistake("Non-case statement inside switch");
        }

        return new SwitchStatement(parameter, cases);
    }

    private object ParseCaseLabel()
    {
        var text = ParseToChar(':');
        if (ExpressionParser.ParseInfixToExpression(text, logErrors: true) is not { } label || IsNotANumber(label))
            throw Mistake($"Invalid case label: {text}");
        if (!label.IsConstant)
            throw Mistake($"Non-constant case label: {text}");

        return label.GetValue() ?? throw Mistake($"Invalid case label: {text}");
    }

    private IStatement ParseCaseBody()
    {
        var statements = new List<IStatement>();
        while (!tokenizer.IsDone && !tokenizer.CanConsume("}") && !tokenizer.CanConsume("case") && !tokenizer.CanConsume("default", ":"))
            statements.Add(ParseStatement());
        return OneStatement(statements);
    }

    private WaitStatement ParseWaitStatement()
    {
        if (tokenizer.Consume(";"))
            return new WaitStatement(null);

        var text = ParseToChar(';');
        var duration = ParseNumber(text);
        return IsNotANumber(duration) ? throw Mistake($"Invalid wait duration: {text}") : new WaitStatement(duration);
    }

    private FunctionStatement ParseFunctionStatement()
    {
        var rest = tokenizer.Str.AsSpan(tokenizer.Pos);
        var brace = rest.IndexOf('{');
        var arrow = rest.IndexOf("=>");
        if (!rest.Contains('('))
            throw Mistake("No parameter list found");
        if (brace < 0 && arrow < 0)
            throw Mistake("No function start found");

        var (name, typeName, type) = ParseDeclaration(ParseToChar('('), InvalidFunctionName, isFunction: true);
        var parameterText = ParseToCloseParenthesis().Trim();
        var parameters =
            parameterText.Length == 0
                ? []
                : parameterText.Split(',').Select(text => ParseDeclaration(text, InvalidParameterName, isFunction: false)).ToArray();

        // While the body is parsed, its parameters have the types that they declare.
        var typesBefore = parameters.Select(static parameter => ExpressionParser.GetSuspectedContextValueType(parameter.Name)).ToArray();
        foreach (var parameter in parameters)
            ExpressionParser.SetSuspectedContextValueType(parameter.Name, parameter.Type);
        try
        {
            var isArrow = brace < 0 || (arrow >= 0 && arrow <= brace);
            if (!tokenizer.Consume(isArrow ? "=>" : "{"))
                throw Mistake("Function missing body");

            // The body may call the function itself.
            FunctionStatement.RegisterCallFunction(type);
            ExpressionParser.SetSuspectedContextValueType(name, typeof(FunctionStatement));
            IStatement body = isArrow ? new ReturnStatement(ParseExpression(ParseToChar(';'))) : ParseBlockStatement();
            return new FunctionStatement(
                name,
                body,
                [.. parameters.Select(static parameter => new FunctionParameter(parameter.TypeName, parameter.Name))],
                typeName,
                type
            );
        }
        finally
        {
            foreach (var (parameter, before) in parameters.Zip(typesBefore))
                ExpressionParser.SetSuspectedContextValueType(parameter.Name, before == typeof(object) ? null : before);
        }
    }

    /// <summary>A name with an optional type in front. Without one a plain name stands for a number.</summary>
    private (string Name, string? TypeName, Type? Type) ParseDeclaration(string text, string error, bool isFunction)
    {
        var name = text.Trim();
        string? typeName = null;
        var type = name.StartsWith('$') ? null : typeof(double);
        if (name.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var first, var second])
        {
            (typeName, name) = (first, second);
            type = TypeFinder.FindTypeByName(typeName, logWarnings: true) ?? throw Mistake($"Type {typeName} not found");
        }

        if (!Identifier().IsMatch(name) || (isFunction && !name.StartsWith('$')))
            throw Mistake(string.Format(CultureInfo.InvariantCulture, error, name));

        return (name, typeName, type);
    }

    private ReturnStatement ParseReturnStatement() => new(tokenizer.Consume(";") ? null : ParseExpression(ParseToChar(';')));

    private UsingStatement ParseUsingStatement()
    {
        var text = SpacedEqualsSign().Replace(ParseToChar(';').Trim(), "=");
        var entries = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        if (entries is [])
            throw Mistake("Empty using statement");

        var kinds = entries.ToLookup(static entry => entry.Contains('='));
        TypeFinder.AddAssemblyNamespaces(kinds[false].Distinct(), out var missing);
        if (missing is not null)
            throw Mistake($"Namespaces not found: {string.Join(", ", missing)}.");

        foreach (
            var (alias, fullName) in kinds[true]
                .Select(static entry => entry.Split('='))
                .ToDictionary(static parts => parts[0], static parts => parts[1])
        )
            TypeFinder.MapType(alias, TypeFinder.FindTypeInAssemblies(fullName) ?? throw Mistake($"Type {fullName} not found"));

        return new UsingStatement(entries);
    }

    private ExpressionStatement ParseExpressionStatement() => new(ParseExpression(ParseToChar(';')));

    private IEvaluatorExpression ParseExpression(string text) =>
        ExpressionParser.ParseInfixToExpression(text, logErrors: true) ?? throw Mistake($"Invalid expression: {text}");

    /// <summary>Text that gives no number becomes not-a-number.</summary>
    private static ITypedEvaluatorExpression<double> ParseNumber(string text) =>
        ExpressionParser.ParseInfixToExpression<double>(text, logErrors: true);

    /// <summary>The text up to the next such character outside string literals, which is skipped.</summary>
    private string ParseToChar(char end)
    {
        for (var i = tokenizer.Pos; i < tokenizer.Str.Length; i++)
        {
            if (tokenizer.Str[i] == end)
                return TakeText(i);
            if (tokenizer.Str[i] == '"')
                i = FindEndOfString(i);
        }

        throw Mistake($"No {end} found");
    }

    /// <summary>The text up to the parenthesis that closes the one before it, which is skipped.</summary>
    private string ParseToCloseParenthesis()
    {
        var open = 0;
        for (var i = tokenizer.Pos; i < tokenizer.Str.Length; i++)
        {
            switch (tokenizer.Str[i])
            {
                case '(':
                    open++;
                    break;
                case ')' when open == 0:
                    return TakeText(i);
                case ')':
                    open--;
                    break;
                case '"':
                    i = FindEndOfString(i);
                    break;
            }
        }

        throw Mistake("No close parenthesis found");
    }

    private string TakeText(int end)
    {
        var text = tokenizer.ConsumeTo(end);
        tokenizer.Advance(1);
        return text;
    }

    private int FindEndOfString(int start)
    {
        var end = tokenizer.Str.IndexOf('"', start + 1);
        while (end > 0 && tokenizer.Str[end - 1] == '\\')
            end = tokenizer.Str.IndexOf('"', end + 1);
        return end < 0 ? throw Mistake("No end of string found") : end;
    }

    private StatementParserException Mistake(string message) => new(message, tokenizer.Str, tokenizer.Pos);

    [GeneratedRegex("^\\$?[A-Za-z_][A-Za-z_0-9]*$")]
    private static partial Regex Identifier();

    [GeneratedRegex(" *= *")]
    private static partial Regex SpacedEqualsSign();
}
