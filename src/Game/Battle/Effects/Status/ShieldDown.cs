using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Status;

/// <summary>Makes a shield's shell thinner in two steps, after one second and after two, so that the player sees it run out.</summary>
public sealed class ShieldDown : Component
{
    private const float Holding = 0.8f, Fading = 0.2f;

    [Content(Required = true)] private Look _look = null!;

    /// <summary>
    /// Share of the shell that is dissolved after the first second. <see cref="_secondStage"/> is the share after the second one.
    /// </summary>
    [Content] private float _firstStage = 0.2f;
    [Content] private float _secondStage = 0.45f;

    private Tween? _tween;

    public void Activate()
    {
        Deactivate();
        _look.Dissolve = 0;
        _tween = new Sequence(this)
            .AppendPause(Holding).Append(_look.DissolveTo(_firstStage, Fading))
            .AppendPause(Holding).Append(_look.DissolveTo(_secondStage, Fading));
    }

    public void Deactivate() => _tween?.Stop();

    protected override void OnDisabled() => Deactivate();
}
