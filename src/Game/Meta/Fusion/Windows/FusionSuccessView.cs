using System.Numerics;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Equipment;
using Embermoor.Meta.Inventory.Views;
using Embermoor.Meta.Inventory.Views.Info;
using Embermoor.UI.Kit.Lists;
using Embermoor.UI.Windows;
using Keys = Embermoor.Core.Texts.LocalizationKeys.Meta;

namespace Embermoor.Meta.Fusion.Windows;

/// <summary>The fused piece, and what has improved over those that went into it.</summary>
public sealed class FusionSuccessView : FramedPopUp
{
    private const float SmallestChange = 0.01f, RowSeconds = 0.2f;

    [Content(Required = true)] private CommonInfoView _result = null!;
    [Content(Required = true)] private ListView _stats = null!;
    [Content] private VectorImage? _maxLevelIcon = null;
    [Content] private int _maxRows = 4;

    private EquipmentItemInfo _item = null!;
    private EquipmentData _old = null!;

    public void Show(EquipmentItemInfo newItem, EquipmentData oldData)
    {
        (_item, _old) = (newItem, oldData);
        ShowRequest();
        for (var i = 0; i < _stats.Count; i++)
        {
            var row = _stats.ViewAt<StatInfoSlot>(i).Transform;
            row.LocalScale = Vector3.Zero;
            row.ScaleTo(1, RowSeconds);
        }
    }

    protected override void Refresh()
    {
        _result.Display(_item);
        _stats.Fill(GetChanges().Take(_maxRows), (StatInfoSlot row, Change change) =>
            row.Set(change.Header, change.Old, change.New, change.Icon));
    }

    /// <summary>Lists the stats that fusion has changed. Both pieces are compared at the level of the new one.</summary>
    private IEnumerable<Change> GetChanges()
    {
        var equipment = GameCore.Instance.EquipmentManager;
        yield return new Change(Translate(Keys.Fusion.MaxLevel), MaxLevel(_old), MaxLevel(_item.Data), _maxLevelIcon);

        foreach (var stat in _old.Stats.Keys.Where(_item.Data.Stats.ContainsKey))
        {
            // Rounded, or a step of exactly one percent would fall just short.
            if (MathF.Round(MathF.Abs(Value(_item.Data, stat) - Value(_old, stat)), 4) >= SmallestChange)
                yield return new Change(NameOf(stat), Text(_old, stat), Text(_item.Data, stat), stat.GetIconStat());
        }

        foreach (var stat in _item.Data.Stats.Keys.Except(_old.Stats.Keys))
            yield return new Change(Translate(Keys.Fusion.NewBonus), NameOf(stat), Text(_item.Data, stat), stat.GetIconStat());

        string MaxLevel(EquipmentData data) => $"{equipment.GetUpgradeData(data.Kind, data.Rarity)?.MaxLevel ?? 1}";
        float Value(EquipmentData data, Stat stat) => equipment.GetStatValue(data, stat, _item.State.Level);
        string Text(EquipmentData data, Stat stat) => EquipmentManager.ConvertStatToString(stat, Value(data, stat));
        static string NameOf(Stat stat) => Translate(Keys.Inventory.StatKey(stat));
    }

    private sealed record Change(string Header, string Old, string New, VectorImage? Icon);
}
