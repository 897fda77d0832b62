using System.Numerics;
using Embermoor.Battle.Effects.Status;
using Embermoor.Battle.Logic.Characters;
using Embermoor.Battle.World;
using Embermoor.Engine;

namespace Game.Tests.Battle;

/// <summary>Anybody on the field. It stands still, counts its hits and shows its status effects, which run by their views.</summary>
public sealed class Fighter : CharacterController<ICharacter>
{
    public int Hits { get; private set; }
    public Vector3 PushedTo { get; private set; }
    public override Collider? HitCollider => Get<Collider>();
    public override DamageEffectController? EffectController => Get<DamageEffectController>();

    public static Fighter Show(ICharacter model)
    {
        var fighter = new SceneObject("Fighter");
        fighter.Add<DamageEffectController>();
        var view = fighter.Add<Fighter>();
        view.Init(model);
        return view;
    }

    protected override void OnDamageReceived(float count, float realCount, HitType type, HitInfo hitInfo) => Hits++;
    protected override void OnKnockBackReceived(Vector3 position, float distance) => PushedTo = position;
}
