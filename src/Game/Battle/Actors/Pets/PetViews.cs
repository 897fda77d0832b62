using System.Numerics;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.Actors.Pets;

/// <summary>Gives access to a pet's animator, which is on the same object.</summary>
public sealed class PetAnimationController : Component
{
    [Content] private string _attackTriggerKey = "on_attack";

    public Animator? Animator => IsDestroyed ? null : field ??= Get<Animator>();

    public void ProcessAttack() => Animator?.SetTrigger(_attackTriggerKey);
}

/// <summary>Sets a pet's size, which is larger on the field than in a window.</summary>
public sealed class PetScaleController : Component
{
    [Content] private float _meta = 0.8f;
    [Content] private float _battle = 1.3f;

    public void UpdateScale(bool isMeta) => Transform.LocalScale = new Vector3(isMeta ? _meta : _battle);
}

/// <summary>The places of the two pets beside a hero.</summary>
public sealed class PetPositionController : Component
{
    public static readonly IReadOnlyList<EquipmentPlace> Places = [EquipmentPlace.PetLeft, EquipmentPlace.PetRight];

    [Content(Required = true)] public SceneObject LeftParent { get; set; } = null!;
    [Content(Required = true)] public SceneObject RightParent { get; set; } = null!;

    public SceneObject GetPositionByPlace(EquipmentPlace place) => place == EquipmentPlace.PetLeft ? LeftParent : RightParent;
}
