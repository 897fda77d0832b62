using System.Numerics;
using System.Text.RegularExpressions;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.UI.Kit.Counters;

/// <summary>Shows the units below a countdown such as "02:32:44" on the same object: one label for each pair of digits.</summary>
public sealed partial class TimeUnits : Component, IUpdate
{
    private static readonly string[] Keys =
    [
        LocalizationKeys.TimeUnits.Day, LocalizationKeys.TimeUnits.Hour,
        LocalizationKeys.TimeUnits.Minute, LocalizationKeys.TimeUnits.Second,
    ];

    [Content(Required = true)] private Label _unit = null!;

    /// <summary>True if the last pair of digits are seconds, false if they are minutes.</summary>
    [Content] private bool _hasSeconds = true;

    /// <summary>Distance between the units and the digits, as a multiple of the font size.</summary>
    [Content] private float _drop = 0.8f;

    private readonly List<Label> _units = [];
    private Label _time = null!;
    private string _shown = "";

    public void Update()
    {
        if (ReferenceEquals(_shown, _time.Text))
            return;

        _shown = _time.Text;
        Place(Digits().Match(_shown));
    }

    protected override void OnCreated() => _time = Get<Label>()!;

    [GeneratedRegex(@"\d\d(:\d\d)+")]
    private static partial Regex Digits();

    private void Place(Match digits)
    {
        var count = (digits.Length + 1) / 3;
        var first = Keys.Length - count - (_hasSeconds ? 0 : 1);
        var left = Rectangle.Width * (int)_time.AlignX / 2 - _time.PositionAfter(_shown.Length).X * (int)_time.AlignX / 2;
        while (_units.Count < count)
            _units.Add(_unit.Spawn(Object));

        for (var i = 0; i < _units.Count; i++)
        {
            _units[i].Object.Active = i < count;
            if (i >= count)
                continue;

            var start = digits.Index + 3 * i;
            var middle = (_time.PositionAfter(start).X + _time.PositionAfter(start + 2).X) / 2;
            _units[i].Text = Translations.Get(Keys[first + i]);
            _units[i].Rectangle.AnchoredPosition = new Vector2(left + middle, -_time.ShownSize * _drop);
        }
    }
}
