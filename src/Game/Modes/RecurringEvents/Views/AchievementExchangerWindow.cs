/*
 * Fills both tabs of an event window from one manager, which supplies the challenges as well as
 * the exchanger's entries. A derived window calls Fill at each refresh.
 */
using Embermoor.Engine;
using Embermoor.Meta.Achievements;
using Embermoor.Meta.Achievements.Views;
using Embermoor.UI.Kit.Lists;
using Embermoor.UI.Windows;

namespace Embermoor.Modes.RecurringEvents.Views;

/// <summary>The window of an event: its challenges on one tab, its exchanger on the other.</summary>
public abstract class AchievementExchangerWindow<T> : FramedWindow<T> where T : class, IWindowData
{
    [Content(Required = true)] private Tab _challengesTab = null!;
    [Content(Required = true)] private AchievementsViewController _challenges = null!;
    [Content(Required = true)] private ListView _exchanger = null!;

    protected void Fill<TManager>(TManager manager, bool areChallengesOpen) where TManager : IAchievementList, IExchanger
    {
        _challenges.SetupQuests(manager);
        // Each slot also gets the manager, through which it reads the remaining count and buys.
        _exchanger.Fill(manager.GetExchangeData(), (ExchangerSlot slot, ExchangeData entry) => slot.SetData(manager, entry));
        // Locking affects the challenges tab only; both lists are filled either way.
        if (areChallengesOpen)
            _challengesTab.Unlock();
        else
            _challengesTab.SetLocked();
    }
}
