using Embermoor.Battle.World;
using Harness;

namespace Playtest;

/// <summary>Notices that the game goes nowhere, whatever the bot believes it is doing.</summary>
internal sealed class Watchdog(PlayStats stats)
{
    private const double MinutesWithoutKill = 10, MinutesWithoutLevel = 150;

    private int _kills, _level;
    private double _lastKill, _lastLevel;

    /// <summary>Playing on would show nothing new.</summary>
    public bool HasGivenUp { get; private set; }

    public void Check(GameDriver driver)
    {
        if (stats.Kills != _kills)
            (_kills, _lastKill) = (stats.Kills, stats.Minutes);
        if (stats.Level != _level)
            (_level, _lastLevel) = (stats.Level, stats.Minutes);

        var lack = stats.Minutes - _lastKill > MinutesWithoutKill ? $"no kill for {MinutesWithoutKill} minutes"
            : stats.Minutes - _lastLevel > MinutesWithoutLevel ? $"no level for {MinutesWithoutLevel} minutes"
            : null;
        if (lack == null)
            return;

        var at = BattleController.Instance.PlayerController.Transform.Position;
        stats.GetStuck($"{lack}, at {at.X:0} {at.Z:0}, held by {driver.WhatHoldsTheGame ?? "nothing"}");
        HasGivenUp = true;
    }
}
