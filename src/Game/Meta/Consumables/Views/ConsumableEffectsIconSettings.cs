using Embermoor.Engine;

namespace Embermoor.Meta.Consumables.Views;

/// <summary>The small icons that show which stat or gain a potion raises.</summary>
public sealed class ConsumableEffectsIconSettings : Asset
{
    [Content] private List<ConsumableEffectIconSetting> _consumableEffectIconSettings = [];

    public VectorImage? GetSprite(ConsumablesData potion) =>
        _consumableEffectIconSettings.Find(setting => setting.Id == potion.Icon && setting.Type == potion.Type)?.Sprite;
}

[Content]
public sealed class ConsumableEffectIconSetting
{
    /// <summary>The <see cref="ConsumablesData.Icon"/> of the potions for which the sprite is used.</summary>
    public string Id { get; set; } = "";
    public ConsumableType Type { get; set; }
    public VectorImage? Sprite { get; set; }
}
