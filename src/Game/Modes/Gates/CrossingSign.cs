using Embermoor.Battle.Logic.Characteristics;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Modes.Gates;

/// <summary>Names the ability that a crossing takes, or invites a hero who has it.</summary>
public sealed class CrossingSign : Component
{
    private const double CheckSeconds = 0.5;

    [Content(Required = true)] private LocalizationText _text = null!;
    [Content] private EnvironmentObjectType _obstacle = EnvironmentObjectType.Water;

    protected override void OnStarted()
    {
        Refresh();
        Every(CheckSeconds, Refresh);
    }

    private void Refresh()
    {
        var canCross = GameCore.Instance.BattleManager.Player.EnvironmentInteractionCharacteristic.IgnoredObjects.Contains(_obstacle);
        var key = canCross ? LocalizationKeys.Chapters.CrossingOpen : LocalizationKeys.Chapters.CrossingNeedsBoots;
        if (_text.Key != key)
            _text.ChangeLocalizationKey(key);
    }
}
