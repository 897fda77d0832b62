using Embermoor.Engine;

namespace Embermoor.Meta.Consumables.Views;

/// <summary>The icons that show what a potion raises.</summary>
public sealed class ConsumableEffectsIconSettings : Asset
{
    [Content] private List<ConsumableEffectIconSetting> _consumableEffectIconSettings = [];

    public VectorImage? GetSprite(ConsumablesData potion) =>
        _consumableEffectIconSettings.Find(setting => setting.Id == potion.Icon && setting.Type == potion.Type)?.Sprite;
}

[Content]
public sealed class ConsumableEffectIconSetting
{
    /// <summary>The potion's <see cref="ConsumablesData.Icon"/>.</summary>
    public string Id { get; set; } = "";
    public ConsumableType Type { get; set; }
    public VectorImage? Sprite { get; set; }
}
