using System.Numerics;
using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.UI.World;
using Embermoor.Engine;

namespace Gallery.Proving;

/// <summary>What everybody on the proving ground shares: the crowd, spare shots and effects, damage numbers.</summary>
public sealed class Field : Component
{
    [Content(Required = true)] private Runner _hero = null!;
    [Content(Required = true)] private DamageTextMetaController _numbers = null!;
    [Content] private List<Template> _kinds = [];
    [Content] private int _crowd = 300;

    private readonly Dictionary<Template, Stack<SceneObject>> _spares = [];
    private readonly Dictionary<SceneObject, Stack<SceneObject>> _homes = [];
    private readonly List<Walker> _walkers = [];

    public Runner Hero => _hero;
    public IReadOnlyList<Walker> Walkers => _walkers;

    /// <summary>Something that gives itself back when it is over.</summary>
    public SceneObject Show(Template template, Vector3 place, Quaternion turn)
    {
        if (!_spares.TryGetValue(template, out var spares))
            _spares[template] = spares = [];
        if (spares.TryPop(out var shown))
        {
            shown.Transform.SetPositionAndRotation(place, turn);
            shown.Active = true;
        }
        else
        {
            shown = template.Spawn(place, turn, Object);
            _homes[shown] = spares;
            if (shown.Get<Particles>() is { } effect)
                effect.OnStopped += () => GiveBack(shown);
        }
        if (shown.Get<Particles>() is { PlayOnEnable: false } waiting)
            waiting.Play();
        return shown;
    }

    public void GiveBack(SceneObject shown)
    {
        shown.Active = false;
        _homes[shown].Push(shown);
    }

    public void ShowDamage(SceneObject over, int damage, bool isCritical) =>
        _numbers.SetDamage(over, damage, isCritical ? HitType.Crit : HitType.Normal, ActiveEffectKind.Empty);

    protected override void OnCreated()
    {
        for (var i = 0; i < _crowd; i++)
            _walkers.Add(_kinds[i % _kinds.Count].Spawn(Object).Get<Walker>()!);
    }
}
