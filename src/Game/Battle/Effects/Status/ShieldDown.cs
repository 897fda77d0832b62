using Embermoor.Engine;

namespace Embermoor.Battle.Effects.Status;

/// <summary>Lets a shield's shell come out of nothing, and dissolve in time.</summary>
public sealed class ShieldDown : Component
{
    private const float Fading = 0.2f;

    [Content(Required = true)] private Look _look = null!;

    private Tween? _tween;

    /// <param name="seconds">How long the shield is up.</param>
    public void Activate(float seconds)
    {
        Deactivate();
        _look.Dissolve = 1;
        _tween = new Sequence(this)
            .Append(_look.DissolveTo(0, Fading))
            .Insert(Math.Max(Fading, seconds - 2 * Fading), _look.DissolveTo(1, 2 * Fading));
    }

    public void Deactivate() => _tween?.Stop();

    protected override void OnDisabled() => Deactivate();
}
