using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Views;
using Embermoor.Meta.Inventory.Views.Info;
using Embermoor.UI.Kit.Counters;
using Keys = Embermoor.Core.Texts.LocalizationKeys.Consumables;

namespace Embermoor.Meta.Consumables.Views;

/// <summary>The details of the selected potion: its effect and duration, and the buttons to equip and to use it.</summary>
public sealed class ConsumableInfoView : Component
{
    /// <summary>
    /// The shortest time between two clicks on the use button. After a use the next potion is selected, which a double click would drink as
    /// well.
    /// </summary>
    private const double SecondsBetweenUses = 0.4;

    [Content(Required = true)] private SceneObject _details = null!;
    [Content(Required = true)] private SceneObject _empty = null!;
    [Content(Required = true)] private CommonInfoView _head = null!;
    [Content(Required = true)] private StatInfoSlot _effect = null!;
    [Content(Required = true)] private StatInfoSlot _duration = null!;
    [Content(Required = true)] private VectorImage _durationIcon = null!;
    [Content(Required = true)] private ConsumableEffectsIconSettings _iconSettings = null!;
    [Content(Required = true)] private Button _equipButton = null!;
    [Content(Required = true)] private Button _unEquipButton = null!;
    [Content(Required = true)] private Button _useButton = null!;

    private ConsumableItemInfo? _currentData;
    private double _nextUse;

    public event Action<ConsumableItemInfo>? OnEquipClick;
    public event Action<ConsumableItemInfo>? OnUnEquipClick;
    public event Action<ConsumableItemInfo>? OnUseClick;

    /// <param name="info">Null if the player has no potion.</param>
    /// <param name="freePlace">The slot that the equip button offers while the player chooses one.</param>
    public void Set(ConsumableItemInfo? info, bool isPlacing, ConsumablePlace freePlace)
    {
        (_currentData, _details.Active, _empty.Active) = (info, info != null, info == null);
        if (info is not { Data: var potion })
            return;

        _head.Display(ItemEntry.Of(potion));
        _effect.Set(Translations.Get(Keys.Effect(potion.Type)), Amounts.FormatGain(potion.Multiplier * 100), icon: _iconSettings.GetSprite(potion));
        _duration.Set(Translations.Get(Keys.Duration), TimerText.GetTimerText(TimeSpan.FromSeconds(potion.Duration)), icon: _durationIcon);
        (_equipButton.Object.Active, _unEquipButton.Object.Active) = (!info.State.Equipped, info.State.Equipped);
        (_equipButton.Interactable, _useButton.Interactable) = (!isPlacing || freePlace != ConsumablePlace.None, !isPlacing);
        _equipButton.GetInChildren<Label>(inactiveToo: true)!.SetTranslatedText(
            isPlacing && _equipButton.Interactable ? Translations.Get(Keys.EquipAt, (int)freePlace) : Translations.Get(Keys.Equip));
    }

    protected override void OnCreated()
    {
        _equipButton.OnClick += () => OnEquipClick?.Invoke(_currentData!);
        _unEquipButton.OnClick += () => OnUnEquipClick?.Invoke(_currentData!);
        _useButton.OnClick += Use;
    }

    private void Use()
    {
        if (Clock.Real.Seconds < _nextUse)
            return;

        _nextUse = Clock.Real.Seconds + SecondsBetweenUses;
        OnUseClick?.Invoke(_currentData!);
    }
}
