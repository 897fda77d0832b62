using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Core.SceneScripts;

/// <summary>Sweeps a glint across a widget, again and again. The glint is brightest half way.</summary>
public sealed class ShineSweep : Component, IUpdate
{
    [Content(Required = true)] private Image _shine = null!;

    /// <summary>
    /// The direction of the sweep. The glint's anchored position is this vector times a value from the minimum to the maximum position.
    /// </summary>
    [Content] private Vector2 _axis = Vector2.UnitX;
    [Content] private float _startDelay = 0;

    /// <summary>
    /// The least time in seconds from the start of a sweep until the start delay of the next one begins. With 0, that is as soon as the
    /// sweep is over.
    /// </summary>
    [Content] private float _endDelay = 0;
    [Content] private float _speed = 1;
    [Content] private float _minPosition = -1;
    [Content] private float _maxPosition = 1;

    private float _timer;

    public void Update()
    {
        _timer += Clock.Delta;
        var position = _minPosition + (_timer - _startDelay) * _speed;
        var share = Math.Clamp((position - _minPosition) / (_maxPosition - _minPosition), 0, 1);
        _shine.Rectangle.AnchoredPosition = _axis * float.Lerp(_minPosition, _maxPosition, share);
        _shine.Alpha = 4 * share * (1 - share);
        if (position > _maxPosition && _timer > _startDelay + _endDelay)
            _timer = 0;
    }
}
