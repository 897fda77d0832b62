using Embermoor.Engine;

namespace Embermoor.Meta.Consumables.Views;

/// <summary>The sign of what each potion raises.</summary>
public sealed class ConsumableEffectsIconSettings : Asset
{
    [Content] private List<ConsumableEffectIconSetting> _consumableEffectIconSettings = [];

    public VectorImage? GetSprite(ConsumablesData potion) =>
        _consumableEffectIconSettings.Find(setting => setting.Id == potion.Icon && setting.Type == potion.Type)?.Sprite;
}

[Content]
public sealed class ConsumableEffectIconSetting
{
    /// <summary>The potion's own icon.</summary>
    public string Id { get; set; } = "";
    public ConsumableType Type { get; set; }
    public VectorImage? Sprite { get; set; }
}
