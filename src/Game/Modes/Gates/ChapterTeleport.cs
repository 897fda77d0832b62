using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Modes.Gates;

/// <summary>A portal to another chapter. It charges nothing and checks no level.</summary>
public sealed class ChapterTeleport : PlayerTrigger
{
    [Content(Required = true)] private string _chapterId = "";
    [Content] private LocalizationText? _destinationText = null;
    [Content] private AudioSource? _sound = null;

    private Task _travel = Task.CompletedTask;

    public string ChapterId => _chapterId;

    public void TryChangeLocation()
    {
        if (!_travel.IsCompleted || !GameCore.Instance.ChaptersManager.ChapterExists(_chapterId))
            return;

        _sound?.Play();
        _travel = ChapterTravel.GoAsync(_chapterId);
        _travel.Forget();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        _destinationText?.ChangeLocalizationKey(LocalizationKeys.Chapters.Name(_chapterId));
    }

    protected override void OnPlayerInTrigger()
    {
        // A hero who has just died may still slide into the zone.
        if (GameCore.Instance.BattleManager.Player.HealthCharacteristic.IsAlive)
            TryChangeLocation();
    }
}
