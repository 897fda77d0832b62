/*
 * These rows add to the currency balances or clear them, through the currency manager. Only the
 * row that grants everything goes through the game itself, as it also gives experience.
 */
using Embermoor.Core.Startup;
using Embermoor.Meta.Economy;

namespace Embermoor.DevTools.Cheats.Providers;

public sealed class DebugCurrencyProvider() : CheatProvider(CheatPage.Wallet, "Currency", "The console has the other kinds")
{
    public override void Build(CheatRow row)
    {
        var input = row.AddInput("1000");
        // Pairs each caption with its type, as the names differ: crystals are Soft, gold is Hard
        // and souls are HeroProgress.
        var kinds = new[] { ("Crystals", CurrencyType.Soft), ("Gold", CurrencyType.Hard), ("Souls", CurrencyType.HeroProgress) };
        // The three buttons share one input. Each pass has its own variables, so each button keeps
        // its own type.
        foreach (var (text, type) in kinds)
            row.AddButton(text, input, (long amount) => Game.CurrencyManager.Cheat_Add(type, amount));
    }
}

public sealed class SoftValueCheat() : CheatProvider(CheatPage.Wallet, "Crystals", "For upgrades and talents")
{
    public override void Build(CheatRow row) =>
        row.AddButton("Add", row.AddInput("100000"), (long amount) => Game.CurrencyManager.Cheat_Add(CurrencyType.Soft, amount));
}

public sealed class HardValueCheat() : CheatProvider(CheatPage.Wallet, "Gold", "For chests and recipes")
{
    /// <summary>
    /// The amount is read as an int here, so it can't exceed 2,147,483,647; the crystals' row takes
    /// a long.
    /// </summary>
    public override void Build(CheatRow row) =>
        row.AddButton("Add", row.AddInput("5000"), (int amount) => Game.CurrencyManager.Cheat_Add(CurrencyType.Hard, amount));
}

public sealed class DebugGrantAllProvider() : CheatProvider(CheatPage.Wallet, "Grant all", "Experience and every currency")
{
    /// <summary>
    /// Experience and crystals have their own amounts, and 10,000 is passed for the currencies in
    /// general.
    /// </summary>
    public override void Build(CheatRow row) =>
        row.AddButton("Grant", () => Game.Cheat_GrantAll(experience: 10_000, crystals: 1_000_000, ofEachCurrency: 10_000));
}

public sealed class DebugResetCurrencyProvider() : CheatProvider(CheatPage.Wallet, "Reset currencies", "Every balance goes to 0")
{
    public override void Build(CheatRow row) => row.AddButton("Reset", () => Game.CurrencyManager.Cheat_ResetAllCurrencies());
}
