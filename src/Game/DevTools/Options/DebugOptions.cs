using Embermoor.Core.Startup;
using Embermoor.DevTools.Cheats;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory;

namespace Embermoor.DevTools.Options;

/// <summary>Lists a number, an enum or a method without arguments in the <see cref="DebugConsole"/>.</summary>
/// <param name="step">Above 0, a number gets buttons that count up and down by it.</param>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Method)]
public sealed class OptionAttribute(string category, int step = 0) : Attribute
{
    public string Category => category;
    public int Step => step;
}

/// <summary>
/// The options in the <see cref="DebugConsole"/>. A number that is added to something, such as experience, always reads 0.
/// </summary>
public sealed class DebugOptions
{
    private static readonly string[] OfferItems =
        ["revolvers_uncommon", "chakram_uncommon", "crossbow_uncommon", "winchester_rifle_uncommon"];

    public static DebugOptions Instance { get; } = new();

    [Option("Experience")]
    public int AddExperience { get => 0; set => Game.BattleManager.Progression.AddExperience(value); }

    [Option("Experience", step: 1)]
    public int SetLevel { get => Game.BattleManager.Progression.Level; set => Game.BattleManager.Progression.Cheat_SetLevel(value); }

    [Option("Currency")]
    public CurrencyType CurrencyType { get; set; } = CurrencyType.Soft;

    [Option("Currency")]
    public int CurrencyValue { get => 0; set => Game.CurrencyManager.Cheat_Add(CurrencyType, value); }

    [Option("Time")]
    public int AddHours { get => 0; set => TimeToolCheat.CheatsAppendTime(value); }

    private static GameCore Game => GameCore.Instance;

    [Option("Inventory")]
    public void AddAllItems() => Game.Cheat_AddAllItems();

    [Option("Inventory")]
    public void ItemsForOffers() => Game.InventoryManager.AddItems(OfferItems.Select(id => new InventoryItem(id, 1)));

    [Option("Time")]
    public void ResetTime() => TimeToolCheat.CheatsResetTime();

    [Option("Gameplay")]
    public void GrantAll() => Game.Cheat_GrantAll(experience: 1_231_231, crystals: 10_000_000, ofEachCurrency: 10_000);

    [Option("Gameplay")]
    public void ResetAllCurrency() => Game.CurrencyManager.Cheat_ResetAllCurrencies();

    [Option("Gameplay")]
    public void MaxHealth() => Game.BattleManager.CheatManager.IsImmortal ^= true;

    [Option("Gameplay")]
    public void MaxDamage() => Game.BattleManager.CheatManager.IsMaxDamage ^= true;
}
