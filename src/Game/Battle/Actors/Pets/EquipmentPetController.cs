using System.Numerics;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;
using Embermoor.Resources.Spawning;
using Embermoor.Resources.Tables;

namespace Embermoor.Battle.Actors.Pets;

/// <summary>Shows the equipped pets beside the hero's figure in a window.</summary>
public sealed class EquipmentPetController : Component
{
    [Content(Required = true)] private BattleCommonResources _battleCommonResources = null!;
    [Content(Required = true)] private PetPositionController _positionController = null!;

    private readonly Dictionary<EquipmentPlace, BattleAssetItem?> _shown = [];

    protected override void OnCreated()
    {
        foreach (var place in PetPositionController.Places)
        {
            Own(GameCore.Instance.EquipmentManager.Watch(place, () => UpdatePlace(place)));
            UpdatePlace(place);
        }
    }

    private void UpdatePlace(EquipmentPlace place)
    {
        _shown.GetValueOrDefault(place)?.Object.Destroy();
        var item = GameCore.Instance.EquipmentManager.GetEquipmentData(place);
        var pet = _shown[place] = item == null ? null : new BattleAssetItemsSpawnFactory(_battleCommonResources).Spawn(item.Name);
        if (pet == null)
            return;

        // Animators take their clock when they are switched on, and whatever is tagged as a pet is teleported with the hero.
        (pet.Object.Active, pet.Object.Tag) = (false, "");
        pet.Object.SetParent(_positionController.GetPositionByPlace(place));
        (pet.Transform.LocalPosition, pet.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        pet.Get<PetScaleController>()?.UpdateScale(isMeta: true);
        pet.Object.Active = true;
    }
}
