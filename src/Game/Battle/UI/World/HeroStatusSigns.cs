using Embermoor.Battle.Effects.Status;
using Embermoor.Battle.Logic.ActiveEffects;
using Embermoor.Battle.World;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.World;

/// <summary>
/// Shows beside the hero's bar what goes on hurting him, such as fire or frost. On his figure it is easily lost among his own effects.
/// </summary>
public sealed class HeroStatusSigns : Component, IUpdate
{
    [Content(Required = true)] private List<Image> _signs = [];

    private DamageEffectController? _effects;

    public void Update()
    {
        _effects ??= GetInParents<CharacterController>()?.EffectController;
        if (_effects == null)
            return;

        var count = 0;
        foreach (var effect in _effects.AllDamageEffects)
        {
            // His own auras run on him too.
            if (effect.Effect is TickingEffect && count < _signs.Count)
                _signs[count++].Picture = DamageEffectMetaController.Instance.Looks.Find(effect.Kind)?.Sign;
        }

        for (var i = 0; i < _signs.Count; i++)
            _signs[i].Object.Active = i < count;
    }
}
