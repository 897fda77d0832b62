using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Services.Platform.Rating;

/// <summary>Asks for a rating a moment after a boss has fallen.</summary>
public sealed class RateUsWindowOpener : Component
{
    private const double SecondsAfterKill = 2;

    protected override void OnCreated() => GameCore.Instance.EventManager.SubscribeTo<MonsterKilledEvent>(OnMonsterKilled);

    private static void Open() => GameCore.Instance.EventManager.PushEvent(new BattleShowWindowEvent(new RateUsBattleWindowData()));

    private void OnMonsterKilled(MonsterKilledEvent e)
    {
        if (e.IsBoss && GameCore.Instance.RateUsManager.TryToShow())
            Clock.Game.After(SecondsAfterKill, Open, this);
    }
}
