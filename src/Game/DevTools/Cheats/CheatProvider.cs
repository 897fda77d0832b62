using Embermoor.Core.Startup;

namespace Embermoor.DevTools.Cheats;

public enum CheatPage { Hero, Wallet, Items, World, System }

/// <summary>One row of the cheat menu. Providers are found by reflection, and listed on their page by title.</summary>
public abstract class CheatProvider(CheatPage page, string title, string note)
{
    public CheatPage Page => page;
    public string Title => title;
    public string Note => note;

    protected static GameCore Game => GameCore.Instance;

    public static IEnumerable<CheatProvider> CreateAll() => typeof(CheatProvider).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(CheatProvider)) && !type.IsAbstract)
        .Select(type => (CheatProvider)Activator.CreateInstance(type)!)
        .OrderBy(provider => provider.Title, StringComparer.Ordinal);

    /// <summary>Adds the cheat's controls to its row, from left to right.</summary>
    public abstract void Build(CheatRow row);
}
