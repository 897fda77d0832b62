using System.Globalization;

namespace Pack;

/// <summary>Works out "round(150 * (level - 1) ^ 1.5, 10)": + - * / ^, brackets, round and floor, each with an optional step.</summary>
internal sealed class Formula
{
    private readonly string _text;
    private readonly Func<string, double> _getValue;
    private int _at;

    private Formula(string text, Func<string, double> getValue) => (_text, _getValue) = (text, getValue);

    public static double Evaluate(string text, Func<string, double> getValue)
    {
        var formula = new Formula(text, getValue);
        var result = formula.Sum();
        return formula.Peek() == '\0' ? result : throw formula.Unexpected();
    }

    private double Sum()
    {
        var value = Product();
        while (true)
        {
            if (Take('+'))
                value += Product();
            else if (Take('-'))
                value -= Product();
            else
                return value;
        }
    }

    private double Product()
    {
        var value = Power();
        while (true)
        {
            if (Take('*'))
                value *= Power();
            else if (Take('/'))
                value /= Power();
            else
                return value;
        }
    }

    private double Power()
    {
        if (Take('-'))
            return -Power();

        var value = Operand();
        return Take('^') ? Math.Pow(value, Power()) : value;
    }

    private double Operand()
    {
        if (Take('('))
            return CloseAfter(Sum());

        var word = Word();
        if (word.Length == 0)
            throw Unexpected();

        if (char.IsDigit(word[0]))
            return double.Parse(word, CultureInfo.InvariantCulture);

        return Take('(') ? Call(word) : _getValue(word);
    }

    private double Call(string function)
    {
        var value = Sum();
        var step = Take(',') ? Sum() : 1;
        value = CloseAfter(value) / step;
        return step * function switch
        {
            "round" => Math.Round(value, MidpointRounding.AwayFromZero),
            "floor" => Math.Floor(value),
            _ => throw new FormatException($"there is no function '{function}'"),
        };
    }

    private double CloseAfter(double value) => Take(')') ? value : throw Unexpected();

    private string Word()
    {
        Peek();
        var start = _at;
        while (_at < _text.Length && (char.IsLetterOrDigit(_text[_at]) || _text[_at] is '_' or '.'))
            _at++;

        return _text[start.._at];
    }

    private bool Take(char sign)
    {
        if (Peek() != sign)
            return false;

        _at++;
        return true;
    }

    private char Peek()
    {
        while (_at < _text.Length && _text[_at] == ' ')
            _at++;

        return _at < _text.Length ? _text[_at] : '\0';
    }

    private FormatException Unexpected() => new($"'{_text}' can't be read from place {_at + 1} on");
}
