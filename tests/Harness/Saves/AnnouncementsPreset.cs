using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Unlocks;

namespace Harness.Saves;

/// <summary>A player of that age has long since clicked away what announced new features.</summary>
internal sealed class AnnouncementsPreset : ISavePreset
{
    public void Apply(GameCore game, SaveAge age)
    {
        foreach (var feature in Content.Load<LevelsToUnlockIcons>("LevelsToUnlockIcons")!.Elements)
            game.QuickSaveManager.Add(SpawnButtonByLevel.GetHashCodeForSaving(feature.Type), 0);

        Scenes.Find<NewFeatureView>()?.Object.Destroy();
    }
}
