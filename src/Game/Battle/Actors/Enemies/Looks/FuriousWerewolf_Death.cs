using Embermoor.Engine;

namespace Embermoor.Battle.Actors.Enemies.Looks;

/// <summary>Lets parts of a dying monster glow up. Their materials are shared, so all that use them glow and are reset together.</summary>
public sealed class FuriousWerewolf_Death : Component
{
    private const float Glow = 5, Seconds = 5;

    [Content] private List<MeshPart> _renderer = [];

    private Tween? _glow;

    // Not at the start: the monster comes from a pool and dies many times.
    protected override void OnEnabled() => _glow = Tweens.Change(() => 1, SetGlow, Glow, Seconds, this);

    protected override void OnDisabled()
    {
        _glow?.Stop();
        SetGlow(1);
    }

    private void SetGlow(float glow)
    {
        foreach (var part in _renderer)
            part.Material?.Glow = glow;
    }
}
