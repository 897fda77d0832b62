using Embermoor.Engine;

namespace Embermoor.Battle.Effects;

/// <summary>Fades a row of sprites in and out, one after another and without end, so that a light runs along them.</summary>
public sealed class ArrowFadeAnimation : Component
{
    [Content] private float _fadeInTime = 1;
    [Content] private float _timeBeforeFadeOut = 2;
    [Content] private float _fadeOutTime = 1;
    [Content(Required = true)] private List<WorldSprite> _sprites = [];

    private Sequence? _sequence;

    public void StartFadeSequence()
    {
        _sequence?.Stop();
        _sequence = new Sequence(this);
        var turn = _fadeInTime + _timeBeforeFadeOut;
        for (var i = 0; i < _sprites.Count; i++)
        {
            _sequence.Insert(i * turn, _sprites[i].FadeTo(1, _fadeInTime));
            _sequence.Insert((i + 1) * turn, _sprites[i].FadeTo(0, _fadeOutTime));
        }

        _sequence.Ease(Ease.Linear).Loop();
    }

    protected override void OnStarted() => StartFadeSequence();
}
