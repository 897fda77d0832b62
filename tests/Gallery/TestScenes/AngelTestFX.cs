using Embermoor.Engine;

namespace Gallery.TestScenes;

/// <summary>The angel's coming and going, away from the game.</summary>
public sealed class AngelTestFX : Component
{
    private const double SecondsPerRound = 8;

    [Content(Required = true)] private Look _body = null!;
    [Content(Required = true)] private SceneObject _startEffect = null!;
    [Content(Required = true)] private SceneObject _idleEffect = null!;
    [Content(Required = true)] private SceneObject _endEffect = null!;

    public void AngelStart()
    {
        _startEffect.Active = true;
        FadeTo(0, seconds: 2);
        After(1, () => (_startEffect.Active, _idleEffect.Active) = (false, true));
    }

    public void AngelEnd()
    {
        (_idleEffect.Active, _endEffect.Active) = (false, true);
        FadeTo(1, seconds: 1);
        After(3, () => _endEffect.Active = false);
    }

    protected override void OnStarted()
    {
        _startEffect.Active = _idleEffect.Active = _endEffect.Active = false;
        _body.Transparency = 1;
        PlayRound();
        Every(SecondsPerRound, PlayRound);
    }

    private void PlayRound()
    {
        AngelStart();
        After(SecondsPerRound / 2, AngelEnd);
    }

    private void FadeTo(float transparency, float seconds) =>
        Tweens.Change(() => _body.Transparency, value => _body.Transparency = value, transparency, seconds, this);
}
