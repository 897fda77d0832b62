using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Resources.Tables;
using static Embermoor.Core.Loading.ConstDefaults;

namespace Embermoor.Battle.UI.World;

/// <summary>Also shows what the enemy is worth.</summary>
public sealed class EnemyWorldHealthBar : WorldHealthBar
{
    [Content] private List<EnemyHealthBarViewSetting> _viewSettings = [];
    [Content(Required = true)] private Label _information = null!;
    [Content(Required = true)] private Label _nickname = null!;

    public void Initialize(DamageTextMetaController texts, ILoot enemyLoot, HealthBarType type)
    {
        Initialize(texts);
        _nickname.Enabled = false;
        SetView(type);
        SetEnemyLoot(enemyLoot);
    }

    public void SetView(HealthBarType type)
    {
        if (_viewSettings.Find(setting => setting.Type == type) is not { } view)
            return;

        HealthBar.Piece = view.Piece;
        Transform.LocalScale = new(view.Scale);
    }

    public void SetEnemyLoot(ILoot loot)
    {
        var text = "";
        Add(loot.Crystals, Sprites.CurrencySoft);
        Add(loot.Gold, Sprites.CurrencyHard);
        Add(loot.Souls, Sprites.Chips);
        Add(loot.Amethysts, Sprites.Amethysts);
        Add(loot.BloodEssence, Sprites.Battery);
        _information.Text = text;

        void Add(float amount, string icon)
        {
            if (amount != 0)
                text += (text.Length > 0 ? " " : "") + icon + CurrencyManager.ConvertHpBarReward(amount);
        }
    }

    public void SetNickname(string name) => (_nickname.Text, _nickname.Enabled) = (name, true);

    public void ReturnToPool() => Get<AssetItem>()!.ReturnToPool();
}
