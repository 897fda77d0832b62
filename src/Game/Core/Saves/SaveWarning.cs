using System.Collections.Immutable;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Core.Saves;

/// <summary>Warns the player at the start if saved progress was lost, and during play if the game can't be saved.</summary>
public sealed class SaveWarning : Component, IUpdate
{
    private const int MostNames = 5;

    /// <summary>
    /// Seconds after which a failed save is tried again. The player is only warned if that fails too, since a virus scanner may block a
    /// file for a moment.
    /// </summary>
    private const double SecondsUntilSecondTry = 3;

    /// <summary>
    /// The managers whose lost records are named to the player, most important first. Not types, since the core must not depend on the
    /// features.
    /// </summary>
    public static readonly ImmutableArray<string> Missed =
    [
        "CurrencyManager", "BattleManager", "InventoryManager", "EquipmentManager", "HeroesManager", "TalentManager", "UpgradeStatsManager",
        "ChaptersManager", "MercenaryManager", "ConsumablesStateManager", "AlchemyStateManager", "AccountManager", "LinearQuestsManager",
        "AchievementManager", "BattlePassManager",
    ];

    private bool _isFailing;

    private static PerFileStateProvider Saves => GameCore.Instance.StateProvider;

    protected override void OnStarted()
    {
        if (Saves.Lost.Count == 0)
            return;

        Tell(LocalizationKeys.Saves.LostTitle, LocalizationKeys.Saves.LostText, NameLost(), PerFileStateProvider.SaveDir);
        // Emptied, since this object is created again with every chapter.
        Saves.Lost.Clear();
    }

    public void Update()
    {
        if (_isFailing == Saves.IsFailing)
            return;

        _isFailing = Saves.IsFailing;
        if (_isFailing)
            After(SecondsUntilSecondTry, TryAgain, Clock.Real);
    }

    private static void TryAgain()
    {
        Saves.Save(async: false);
        if (Saves.IsFailing)
            Tell(LocalizationKeys.Saves.FailedTitle, LocalizationKeys.Saves.FailedText, Saves.Refusing);
    }

    private static string NameLost()
    {
        var texts = GameCore.Instance.Localization;
        var lost = Saves.Lost.Select(manager => manager.Name).ToHashSet();
        var names = Missed.Where(lost.Contains).Take(MostNames).Select(LocalizationKeys.Saves.Lost).ToList();
        if (names.Count < lost.Count)
            names.Add(LocalizationKeys.Saves.LostOther);

        return string.Join(", ", names.Select(texts.GetTranslation));
    }

    private static void Tell(string title, string text, params object?[] arguments) =>
        GameCore.Instance.EventManager.PushEvent(new TextPopupEvent(title, text, arguments));
}
